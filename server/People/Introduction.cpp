#include "server/People/Introduction.h"

#include "engine/Records/Json.h"
#include "server/People/Names.h"
#include "server/People/PlainText.h"

namespace Server {
namespace {

constexpr double SecondsOfANewcomer = 7 * 86'400;
// A player who has everything needs about half of it. A stranger's longer one would take many times its
// length to read.
constexpr std::size_t LongestGame = 2 << 20;

}  // namespace

Introduction::Introduction(const Call& call) {
  People people(call.database);
  Self = people.Meet(call.Sender, call.Now);
  const std::string_view state = call.Field("state");
  if (state.empty() || state.size() > LongestGame) return;
  const auto game = Engine::Json::Parse<SavedProgress>(state);
  IsNewToTheGame = call.Now - game.Installed < SecondsOfANewcomer;
  // One that was told before knows less than what he has chosen since.
  if (game.Locations.empty() || game.Saved == Self.Saved) return;

  const Profile profile = call.catalogue.ProfileOf(game);
  std::string text = Engine::Json::Write(profile);
  if (text.size() > Self.Profile.size()) call.Keep(text.size() - Self.Profile.size());
  Self.Name = Names::Shown(game.Name, call.Sender);
  Self.Avatar = PlainText(game.Avatar, MostKeyCharacters);
  Self.HighestLocation = profile.HighestLocation;
  Self.Profile = std::move(text);
  Self.Saved = game.Saved;
  people.Store(Self);
}

}  // namespace Server
