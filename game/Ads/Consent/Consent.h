#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Routines/Routine.h"

// The one question that is asked before anybody outside hears of the player, each time.
namespace Tovra::Consent {

// Those whom the local config may name.
enum class Recipient { Reports, MegaRewards, Segmentation, ConversionValues, Offerwall, Attribution };

// The player lets the game tell of him. Nothing while it is not known yet.
std::optional<bool> ToReports();

// His address, or the game's key with him. Empty where none is named, and while the player does not consent.
std::string AddressOf(Recipient recipient);
bool IsNamed(Recipient recipient);

// Runs what tells somebody outside. It ends as the player takes back his consent, with whatever is on its
// way, and does not begin without that.
Engine::Routine<> WhileGiven(Engine::Routine<> telling);

// Somebody is named, so the player has a choice in the settings. It lasts on this device, whatever saved game
// is loaded.
bool IsChoice();
bool HasChosenToTell();
void Choose(bool mayTell);

// On the main thread, also after the form of a region's law. Whoever waits for the consent starts by it.
inline Engine::Event<> OnChanged;

}  // namespace Tovra::Consent
