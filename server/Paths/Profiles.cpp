/*
 * Shows a player another's profile, and lets him choose his own name or avatar. ShowProfile only
 * reads what was stored before. The two setters change the caller's record in an Introduction and
 * pass it to StoreEverywhere, so that the people's records and the leaderboards' copies stay
 * alike.
 */
#include "engine/Records/Json.h"
#include "server/People/Introduction.h"
#include "server/People/Names.h"

namespace Server {
namespace {

using Engine::JsonValue;

Data Success() { return {{"success", Text("1")}}; }

// Nothing of somebody who has never told how far he has come.
Data ShowProfile(const Call& call) {
  const auto person = People(call.database).Find(call.Required("playerId"));
  if (!person || person->Profile.empty()) return {};
  // The stored text leaves out who he is, so id, name and avatar come from his record, which may
  // be newer than the text.
  auto profile = Engine::Json::Parse<Profile>(person->Profile);
  profile.PlayerId = person->Id;
  profile.Name = person->Name;
  profile.AvatarSelection = person->Avatar;
  return {{"profile", {JsonValue::Kind::Object, Engine::Json::Write(profile)}}};
}

void StoreEverywhere(const Call& call, const Person& person) {
  People(call.database).Store(person);
  for (const char* change :
       {"UPDATE people SET name = ?1, avatar = ?2 WHERE player = ?3",
        "UPDATE teamPeople SET name = ?1, avatar = ?2 WHERE player = ?3",
        "UPDATE teamLog SET name = ?1, avatar = ?2 WHERE player = ?3 AND team IN (SELECT team FROM "
        "teamPeople WHERE player = ?3)"})
    call.leaderboards.Run(change, {person.Name, person.Avatar, person.Id});
}

Data ChooseName(const Call& call) {
  const std::string_view name = call.Field("name");
  // Checked before the Introduction, which may itself store a person, so that a refused name
  // changes nothing.
  if (auto reason = Names::RefusalOf(name)) return {{"error", Text(std::move(*reason))}};
  Introduction caller(call);
  // Set after the Introduction, which may just have taken a name from the saved game; the chosen
  // one has to win.
  caller.Self.Name = name;
  StoreEverywhere(call, caller.Self);
  return Success();
}

Data ChooseAvatar(const Call& call) {
  Introduction caller(call);
  caller.Self.Avatar = call.Key("avatar");
  StoreEverywhere(call, caller.Self);
  return Success();
}

const PathRegistration ProfilePaths[] = {
    {"players/profile/get", ShowProfile, PathRegistration::Caller::PlayerAskingForAnother},
    {"players/nickname/set", ChooseName},
    {"players/avatar/set", ChooseAvatar},
};

}  // namespace
}  // namespace Server
