#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class PopupRewardsCardWidget;
class PopupRewardsCrateWidget;
class PopupRewardsSummaryCardWidgetListController;
struct PopupRewardsCardWidgetModel;
struct PopupRewardsModel;

// Reveals rewards that are booked already: the loose cards, each crate with its own, and all of them together
// at the end. It gives nothing, so closing it at any moment costs the player nothing.
class PopupRewards final : public BasePopup<PopupRewards> {
 public:
  enum class Moment {
    CrateAppears,
    CrateWaits,
    CrateOpens,
    CardEnters,
    CardTurns,
    CardRests,
    CardLeaves,
    CrateLeaves,
    Summary
  };

  PopupRewards();
  ~PopupRewards() override;

  Moment CurrentMoment() const { return _moment; }

  // While another reveal is open, this one waits for its turn. The callback runs once, when it has closed,
  // whether the player has seen it all or not.
  void ShowForModel(std::unique_ptr<PopupRewardsModel> model, std::function<void()> onHide = {});

  // Hurries what moves, and goes on to the next card.
  void Tapped();
  // To the summary.
  void Skip();
  // A partner's offer follows.
  void OnShowMegaRewardButtonClicked();

  void Started() override;
  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  struct Reveal {
    std::shared_ptr<const PopupRewardsModel> Model;
    std::function<void()> OnHide;
  };

  void ShowNext();
  void End();

  const PopupRewardsCardWidgetModel& Card() const;
  bool HoldsItsBreath() const;
  // Of the present moment; it never ends by itself where the player has to go on.
  float Length() const;
  void Begin(Moment moment);
  void BeginNextReward();
  void Finish();
  void TurnCard();
  void ShowSummary();
  void ShowWayOut();
  void PlayDueSound();
  void LightStage();

  // The last one stays until the next opens, for the cards that show it.
  Reveal _reveal;
  bool _isOpen = false;
  std::deque<Reveal> _waiting;

  Moment _moment = Moment::Summary;
  float _time = 0;
  std::size_t _card = 0;
  // None, or the position of the one on the stage.
  int _crate = -1;
  int _cardRevealIndex = 0;
  bool _isBurstDue = false;

  Engine::Ref<PopupRewardsCrateWidget> _crateWidget;
  Engine::Ref<PopupRewardsCardWidget> _cardWidget;
  Engine::Ref<PopupRewardsSummaryCardWidgetListController> _summaryCardWidgetListController;
  Engine::Ref<Engine::SceneObject> _summary, _skipButton, _closeButton, _showMegaRewardButton, _hint,
      _eventBackground;
  Engine::Ref<Engine::Image> _mainGameBackground, _legendaryBackground;
};

}  // namespace Tovra
