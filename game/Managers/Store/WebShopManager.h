#pragma once

// The shop outside the game. There is none so far, and the shipped configuration keeps it shut.
namespace Tovra::WebShopManager {

// It is open, and the player has come far enough.
bool IsAvailable();

}  // namespace Tovra::WebShopManager
