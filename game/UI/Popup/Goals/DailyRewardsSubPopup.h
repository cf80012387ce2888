#pragma once

#include "game/Core/BaseComponent.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class DailyRewardsList;

// The page of the daily gifts.
class DailyRewardsSubPopup final : public BaseComponent {
 public:
  void Refresh();
  // Brings the next gift into the middle.
  void ScrollToNext();

  void ShowCalendar();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<DailyRewardsList> _rewards;
  Engine::Ref<Engine::ScrollView> _scrollView;
  Engine::Ref<Engine::SceneObject> _readyRoot, _waitingRoot, _webReward;
};

}  // namespace Tovra
