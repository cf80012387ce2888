/*
 * Shows either what a business earns with its possible gain or, when an upgrade would bring
 * nothing, which room holds it up and why. Show decides between the two and remembers the slowest
 * room, so that GoToSlowest can lead there later. Show has to run before that.
 */
#include "game/UI/Popup/Details/BusinessLine.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Economy/Prospect.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Setting/Language.h"
#include "game/UI/Components/Text/GainText.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<BusinessLine> RegisteredBusinessLine;

// The order matters: a business that does not run by itself is told so first, even if it needs
// both upgrades as well. When neither applies, the room guide gives the reason.
std::string Reason(const Prospect& prospect) {
  const std::string room = RoomGuide::NameOf(prospect.Slowest);
  if (!prospect.RunsByItself())
    return Strings::Format(Language::Lookup("business-by-hand", "Does not run by itself yet:\n{0} needs you"),
                           {room});
  if (prospect.NeedsBoth)
    return Strings::Format(Language::Lookup("business-needs-both", "For more profit, upgrade\n{0} too"),
                           {room});
  return RoomGuide::WhyNoProfit(prospect.Slowest);
}

}  // namespace

void BusinessLine::Show(const Prospect& prospect, bool canGain) {
  // Without canGain the line is never held up and shows the earnings. With it, Now at 100 and a
  // Gain of 20 show 100 and 120, while a Gain of 0 shows the room instead.
  const bool isHeldUp = canGain && !(prospect.Gain > 0);
  _slowest = prospect.Slowest;
  _gainRoot->SetActive(!isHeldUp);
  _heldUpRoot->SetActive(isHeldUp);
  if (!isHeldUp) {
    _gainLabel->SetText(GainText::AmountWithGain(prospect.Now, prospect.Now + prospect.Gain, canGain));
    return;
  }
  _roomIcon->SetSprite(RoomGuide::IconOf(_slowest));
  _heldUpLabel->SetText(Reason(prospect));
}

// Moves the whole line, whichever of its two views is active.
void BusinessLine::Stress() { Engine::PunchScale(*this, 0.1f, 0.4f); }

void BusinessLine::GoToSlowest() { RoomGuide::LeadTo(_slowest); }

void BusinessLine::Fields(Engine::FieldList& f) {
  f("GainRoot", _gainRoot);
  f("GainLabel", _gainLabel);
  f("HeldUpRoot", _heldUpRoot);
  f("HeldUpLabel", _heldUpLabel);
  f("RoomIcon", _roomIcon);
  f("GoToSlowest", &BusinessLine::GoToSlowest);
}

}  // namespace Tovra
