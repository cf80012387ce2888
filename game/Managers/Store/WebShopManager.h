#pragma once

#include <string_view>

// The shop outside the game. There is none so far, and the shipped configuration keeps it shut.
namespace Tovra::WebShopManager {

// A reward that was bought there comes as the JSON of its record, and waits to be claimed.
void AddPendingRewardFromLinkAction(std::string_view link, std::string_view reward, std::string_view source);

// It is open, and the player has come far enough.
bool IsAvailable();

}  // namespace Tovra::WebShopManager
