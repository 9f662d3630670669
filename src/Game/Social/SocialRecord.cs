using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Scurry.Game.RarodoSocial;

/// What the social services answer with: memberName is "member_name" there, and a null counts as left out.
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public abstract class SocialRecord;
