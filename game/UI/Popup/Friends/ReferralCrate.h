#pragma once

#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// A pot that sleeps until somebody new has come.
class ReferralPot final : public BaseComponent {
 public:
  // They come in all colours.
  void Show(int number, bool isAwake);
  // Shakes itself, and its leaves grow.
  void Wake(int number);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _awake, _asleep, _leaves;
  Engine::Ref<Engine::Image> _pot;
};

// A crate on the shelf, above the pots that have to wake for it.
class ReferralCrate final : public BaseComponent {
 public:
  // Leaves alone what shows a kind of crate without an icon.
  static void SetCrateIcon(Engine::Image& icon, const ReferralRewardSetting& crate);

  bool IsUnlocked() const;
  void Refresh();
  // Those that have come since that many wake before the player's eyes.
  void ShowPots(int previousCount);
  void CollectCrate();

  void Started() override { Refresh(); }
  void Fields(Engine::FieldList& f);

  Engine::Ptr<ReferralRewardSetting> RewardSetting;
  // How many it took for the crate before.
  int CountBefore = 0;

 private:
  void UpdateCrateState();
  void SetActive();
  void SetInactive();

  bool _isCollected = false;
  Engine::Ref<Engine::Button> _niche;
  Engine::Ref<Engine::Image> _icon, _tag;
  Engine::Ref<Engine::Label> _requiredFriendCount;
  Engine::Ref<Engine::SceneObject> _lightRays, _checkmark, _alertIcon;
  std::vector<Engine::Ref<ReferralPot>> _pots;
};

// All of them, in the order of the configuration.
class ReferralCrateList final : public UIListController<ReferralCrate, Engine::Ptr<ReferralRewardSetting>> {
 private:
  std::vector<Engine::Ptr<ReferralRewardSetting>> GetDataItems() override;
  void RefreshDisplayItem(ReferralCrate& crate, const Engine::Ptr<ReferralRewardSetting>& setting) override;
};

}  // namespace Tovra
