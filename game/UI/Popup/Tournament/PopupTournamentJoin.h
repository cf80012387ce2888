#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TournamentRewardsGroup;

// Introduces a kind of tournament to a player who has just joined his first.
class PopupTournamentJoin final : public BasePopup<PopupTournamentJoin> {
 public:
  // A request's key is that of the tournament.
  void Open(const ScreenRequest& request) override;

  void OnGoClicked();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _banner, _cup;
  Engine::Ref<Engine::Label> _titleLabel, _text, _timeLeftLabel;
  Engine::Ref<TournamentRewardsGroup> _prizes;
};

}  // namespace Tovra
