#pragma once

#include <string>
#include <string_view>

// What proves to the game server that a call comes from this player: his id is no secret. It is drawn once on
// each device, kept with the preferences, and never shown, logged or written into a saved game.
namespace Tovra::PlayerSecret {

constexpr std::string_view Key = "PlayerSecret";

// For the header "Authorization"; empty while there is no player.
std::string Header(const std::string& playerId);
// The player moves from the one server to the other, neither of which must learn what proves him to the
// other. He finds the old one again when he comes back.
void Change(const std::string& from, const std::string& to);

}  // namespace Tovra::PlayerSecret
