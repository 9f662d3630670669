Console.WriteLine("Scurry");
