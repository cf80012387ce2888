#pragma once

#include <string>
#include <vector>

#include "game/Core/BaseComponent.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// What a range of ranks wins: up to four rewards, each of which tells its name when it is tapped.
class TournamentRewardsGroup final : public BaseComponent {
 public:
  // An empty one shows no rank and no reward.
  void Refresh();
  void SetHighlighted(bool isHighlighted);

  // Once it is over, for whoever stands below all of them.
  static std::string WinnersOf(const TournamentEventState& tournament);

  void Explain(int index);

  void Fields(Engine::FieldList& f);

  Engine::Ptr<TournamentEventRewardSetting> RewardSetting;

 private:
  std::vector<Engine::Ptr<EventRewardDrop>> _rewards;
  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<Engine::Label> _rankLabel;
  std::vector<Engine::Ref<Engine::SceneObject>> _prizes;
  std::vector<Engine::Ref<Engine::Image>> _icons;
  std::vector<Engine::Ref<Engine::Label>> _amounts;
};

}  // namespace Tovra
