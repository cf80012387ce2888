#pragma once

#include <filesystem>

// Where a server of its own finds its files. It runs on machines without a screen, and so without the library
// that tells the game.
namespace Server::Folders {

std::filesystem::path OfPlayers();
// The resources beside the program.
std::filesystem::path OfContent();

}  // namespace Server::Folders
