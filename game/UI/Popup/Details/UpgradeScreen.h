#pragma once

#include "engine/Records/Ptr.h"
#include "engine/Tweens/Tween.h"
#include "game/Gameplay/Rooms/LevelPress.h"
#include "game/Setting/ManagerRoles.h"
#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class Slider;
}

namespace Tovra {

class BusinessLine;
class ButtonColor;
class ButtonPressAndHold;
struct MilestoneSetting;

// Sells the levels of a table or a room with the layout Screens/Details/UpgradeBlock. However often the cash
// changes, it is drawn anew once a frame at most, and its texts only when the offer is another.
class UpgradeScreen : public Popup {
 public:
  int NumberOfUpgradeLevels() const { return BuysMax() && standing().Next ? LevelsOfMax() : 1; }
  double TotalUpgradeCost() const { return PriceOf(NumberOfUpgradeLevels()); }

  void Refresh();
  void DoUpgrade(int levels);

  void OnUpgradeOptionValueChanged();
  void TapToggleSlider();
  void UpgradeButtonClicked();
  void ButtonInteract();

  void OnShow() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 protected:
  struct Standing {
    int Level = 0;
    // Of the milestone in force.
    int MilestoneLevel = 0;
    // None at the top.
    const MilestoneSetting* Next = nullptr;
  };

  static bool BuysMax();
  static bool CanPay(double price);
  // One toast for each of its boosts.
  void ShowMilestoneToasts(const MilestoneSetting& milestone) const;

  virtual ManagerRoles Role() const = 0;
  virtual Standing standing() const = 0;
  // How many levels the choice "Max" buys now.
  virtual int LevelsOfMax() const = 0;
  virtual double PriceOf(int levels) const = 0;
  virtual float ProgressAt(int level) const = 0;
  virtual Prospect ProspectOf(int levels) const = 0;
  // False when it is refused, and nothing has changed.
  virtual bool Buy(int levels) = 0;
  // What lies outside the block: its texts, and what follows the cash.
  virtual void ShowStats(int levels) = 0;
  virtual void RefreshCanAfford() {}

 private:
  void BeforeCreated() final { JoinController(); }
  void ShowOffer();
  void FollowCash();
  void ShowAffordable();
  LevelPress::Offer OfferNow() const;
  // Whether a held button does.
  bool GoesOn();
  void ShowOption();
  void SetOption(bool buysMax);

  Engine::Ref<Engine::Slider> _slider;
  Engine::Ref<Engine::Label> _nextMilestoneDescription, _levelCountLabel, _costLabel, _progressLabel;
  Engine::Ref<Engine::Image> _milestoneProgressFill, _milestoneProgressNextFill, _currency;
  Engine::Ref<ButtonPressAndHold> _upgradeButton;
  Engine::Ref<ButtonColor> _upgradeColor;
  Engine::Ref<BusinessLine> _businessLine;
  // Otherwise lifting the finger buys once more.
  bool _ignoresClickAfterHold = false;

  // What is on offer.
  int _levels = 0;
  double _cost = 0;
  // With this much cash Max buys another level.
  double _priceOfMore = 0;
  Prospect _prospect;
  LevelPress _press;
  Engine::Tween _punch;
};

}  // namespace Tovra
