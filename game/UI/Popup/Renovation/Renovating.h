#pragma once

#include <string>

#include "engine/Core/Mortal.h"

// How a screen renovates the location that it shows. On success all screens close, and the location is
// entered anew, with its celebration. Nothing happens while the player travels, so that a second tap pays
// nothing.
namespace Tovra::Renovating {

// Tables and rooms start afresh. Short of cash, it offers gems for as long as the screen shows.
void StartFresh(const Engine::Mortal& showing, const std::string& locationId);
// Tables and rooms stay.
void KeepLayout(const std::string& locationId);

}  // namespace Tovra::Renovating
