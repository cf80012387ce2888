#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Tells of what is new, once a day for as long as the configuration wants, to players who have come far
// enough and not too far.
class PopupContentAnnouncement final : public BasePopup<PopupContentAnnouncement> {
 public:
  static double CooldownTimeRemaining();
  // False when the time for it is over, or the player has gone past it.
  bool CheckToShowAnnouncement();

  void OnMapClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Routine<> Announce();
};

}  // namespace Tovra
