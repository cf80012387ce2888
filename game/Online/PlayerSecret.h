#pragma once

#include <string>
#include <string_view>

// What proves to the game server that a call comes from this player: his id is no secret. It is drawn once on
// each device for each server, so that none can speak for him on another, kept with the preferences, and
// never shown, logged or written into a saved game. At home the server may be exchanged; whatever he visits
// has preferences of its own, wherever it is reached.
namespace Tovra::PlayerSecret {

constexpr std::string_view Key = "PlayerSecret";
constexpr std::string_view Visited = "visited";

// For the header "Authorization" on the server where he plays; empty while there is no player.
std::string Header(const std::string& playerId);
// Of a server by which the player is known at home; empty for any other.
std::string FromHome(std::string_view server);

}  // namespace Tovra::PlayerSecret
