#pragma once

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Tournament/TournamentRewardsGroup.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// What each rank wins. The player's own is highlighted.
class TournamentRewardsList final
    : public UIListController<TournamentRewardsGroup, Engine::Ptr<TournamentEventRewardSetting>> {
 public:
  void Show(Engine::Ptr<TournamentEventState> tournament);

 private:
  std::vector<Engine::Ptr<TournamentEventRewardSetting>> GetDataItems() override;
  void RefreshDisplayItem(TournamentRewardsGroup& row,
                          const Engine::Ptr<TournamentEventRewardSetting>& rewards) override;

  Engine::Ptr<TournamentEventState> _tournament;
};

// A request's key is that of a tournament or of an event's leaderboard.
class PopupTournamentRewards final : public BasePopup<PopupTournamentRewards> {
 public:
  void Open(const ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TournamentRewardsList> _rewards;
};

}  // namespace Tovra
