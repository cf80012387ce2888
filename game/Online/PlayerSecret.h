#pragma once

#include <string>
#include <string_view>

// What proves to the game server that a call comes from this player: his id is no secret. It is drawn once on
// each device for each server, so that none can speak for him on another, kept with the preferences, and
// never shown, logged or written into a saved game.
namespace Tovra::PlayerSecret {

constexpr std::string_view Key = "PlayerSecret";

// For the header "Authorization" at that server (ServerSettings::MeetingPlace); empty while there is no
// player.
std::string Header(const std::string& playerId, const std::string& server);

}  // namespace Tovra::PlayerSecret
