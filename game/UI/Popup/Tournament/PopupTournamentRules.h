#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;

// How a tournament or an event's leaderboard works, in three steps.
class PopupTournamentRules final : public BasePopup<PopupTournamentRules> {
 public:
  // A request's key is that of the tournament or the leaderboard.
  void Open(const ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TransformToggle> _firstStep;
};

}  // namespace Tovra
