/*
 * Turns the buds in a row's basket into concentrate, one batch at a time. Step moves a timer
 * through Waiting, Starting, Resting and Processing, and EndPhase decides what follows: the end of
 * Starting fixes the batch, and the end of Resting books it and puts it on the machine's belt.
 * From there HandOver passes it to the top conveyor. Amounts live in _state, while _input and
 * _output hold the batch under way. Without a state the machine neither takes buds nor runs.
 */
#include "game/Gameplay/GrowRoom/ConcentrateEvent/ConcentrateMachine.h"

#include <algorithm>

#include "engine/Clips/Animator.h"
#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Money.h"
#include "game/Core/SoundRate.h"
#include "game/Gameplay/GrowRoom/AmountLabel.h"
#include "game/Gameplay/GrowRoom/ConveyorBud.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/GrowRoomTopConveyor.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/TableBasket.h"
#include "game/Gameplay/GrowRoom/TableConveyor.h"
#include "game/Gameplay/Rooms/ConcentrateIcons.h"
#include "game/Input/TouchController.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/UI/Popup/Screens.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<ConcentrateMachine> RegisteredConcentrateMachine;

namespace {

constexpr float StartSeconds = 1;
constexpr float HandOverSeconds = 0.2f;
constexpr double FullBasket = 100;
constexpr float UnlitLamp = 0.25f;

}  // namespace

const std::string& ConcentrateMachine::RoomId() const { return _row->PlotGroupId; }

void ConcentrateMachine::AddBuds(const Sprite* bud, double amount) {
  if (!_state) return;
  _state->ConcentrateBasketBudsAmount = Money::Sum(_state->ConcentrateBasketBudsAmount, amount);
  _basket->MixIn(bud);
}

// Buds of the batch under way stay counted in the basket until Produce, so only the belt has goods
// to settle.
void ConcentrateMachine::Settle() { Conveyor->Settle(); }

void ConcentrateMachine::ShowConcentrateUpgradePopup() {
  if (!TouchController::DidScrollLastTouch) Screens::Show("ConcentratePopup", {.Key = RoomId()});
}

void ConcentrateMachine::Created() {
  _row = FindAbove<PlotGroupComponent>(Object());
  _state = gameState()->FindOrCreateConcentrateState(RoomId());
  if (!_state) return;
  _state->HasConcentrateWorker = true;
  Conveyor->OnArrived.Subscribe(*this, [this](ConveyorBud& bud) { HandOver(bud); });
  // This icon and the preset worker serve until the skin is there, and stay if it is not one for
  // concentrates.
  ShowIcon(AssetManager::FindSprite(_state->AssignedType));
  Hire(*_workerPreset);
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](LocationSkin& skin) {
    if (const auto* own = dynamic_cast<const LocationSkinConcentrate*>(&skin)) ApplySkin(*own);
  });
}

void ConcentrateMachine::Step() {
  if (!_state) return;
  if (_rates.HasChanged()) FollowRates();
  _time += Clock::Current().SmoothFrameSeconds();
  // Enter sets the timer to zero, so at most one phase ends in a step and time left over is
  // dropped.
  if (_time >= _phaseSeconds) EndPhase();
  // Out of view only the drawing is skipped; production goes on.
  if (_culling->IsInView()) Show();
}

void ConcentrateMachine::Fields(FieldList& f) {
  f("SweeperUnloadPosition", SweeperUnloadPosition);
  f("Conveyor", Conveyor);
  f("Culling", _culling);
  f("workerPreset", _workerPreset);
  f("WorkerRoot", _workerRoot);
  f("Outlet", _outlet);
  f("Basket", _basket);
  f("BasketLabel", _basketLabel);
  f("ContentLabel", _contentLabel);
  f("ProgressFill", _progressFill);
  f("Icon", _icon);
  f("Table", _table);
  f("Frame", _frame);
  f("ProgressBar", _progressBar);
  f("Green", _green);
  f("Red", _red);
  f("Yellow", _yellow);
  f("Front", _front);
  f("Back", _back);
  f("ShowConcentrateUpgradePopup", &ConcentrateMachine::ShowConcentrateUpgradePopup);
}

void ConcentrateMachine::ApplySkin(const LocationSkinConcentrate& skin) {
  const std::pair<Ref<SpriteRenderer>, const Sprite*> parts[] = {{_table, skin.ConcentrateMachineArts},
                                                                 {_frame, skin.Frame},
                                                                 {_progressBar, skin.ProgressBarBar},
                                                                 {_green, skin.Green},
                                                                 {_red, skin.Red},
                                                                 {_yellow, skin.yellow},
                                                                 {_front, skin.Front},
                                                                 {_back, skin.Back}};
  for (const auto& [part, sprite] : parts) {
    if (sprite) part->SetSprite(sprite);
  }
  ShowIcon(ConcentrateIcons::Raw(_state->AssignedType));
  if (skin.ConcentrateGrowRoomWorker) Hire(*skin.ConcentrateGrowRoomWorker);
}

void ConcentrateMachine::ShowIcon(const Sprite* icon) {
  // Produce sends the icon's sprite along with the goods, so a missing icon must not replace it.
  if (icon) _icon->SetSprite(icon);
}

void ConcentrateMachine::Hire(const SceneObject& worker) {
  // The worker from the preset or an earlier skin goes first, so that the root holds one at a
  // time.
  Quelmar::QuelmarTransformExtensions::DestroyChildrenImmediate(*_workerRoot);
  _worker = FindBelow<Animator>(Instantiate(worker, *_workerRoot), Among::All);
  _worker->SetTrigger("Hire");
}

void ConcentrateMachine::FollowRates() {
  const auto& concentrate = GameSettingsManager::GetConcentrateSettings(_state->AssignedType);
  const auto& level =
      GameSettingsManager::GetConcentrateProperty(_state->AssignedType, _state->ConcentrateLevel);
  // Stays 0 if the settings are missing, which keeps EndPhase from starting a batch.
  _yield = 0;
  if (!concentrate || !level) return;

  const auto matching = std::ranges::count_if(_row->PlotComponents, [&](const Ref<PlotComponent>& plot) {
    const Ptr<StrainSetting> strain = plot->strainSetting();
    return strain && strain->PlantType == concentrate->ConcentrateBonusStrain;
  });
  // A level without a bonus counts as 1, or the yield would be 0 and the machine would stand
  // still.
  const double bonus = level->ConcentrateBonus > 0 ? level->ConcentrateBonus : 1;
  // With a bonus of 2, three matching plots and a strain bonus of 0.1 this is 2 * (1 + 3 * 0.1) =
  // 2.6.
  _yield = bonus * (1 + static_cast<double>(matching) * level->StrainBonus);
  _restSeconds = level->ConcentrateRestTime;
  _processingSeconds = level->ConcentrateProcessingDuration;
  // The seconds of one whole cycle: 10 with 4 of rest and 5 of processing.
  Conveyor->Prepare(1, StartSeconds + _restSeconds + _processingSeconds);
}

void ConcentrateMachine::Enter(Phase phase, float seconds) {
  _phase = phase;
  _phaseSeconds = seconds;
  _time = 0;
  _worker->SetBool("Working", phase != Phase::Waiting);
}

void ConcentrateMachine::EndPhase() {
  switch (_phase) {
    case Phase::Waiting:
      // Waiting lasts 0 seconds, so this is asked again on each step until there are buds and a
      // yield.
      if (_yield > 0 && _state->ConcentrateBasketBudsAmount > 0) Enter(Phase::Starting, StartSeconds);
      return;
    case Phase::Starting:
      // The rates may have changed during the start, and the yield with them.
      if (!(_yield > 0)) return Enter(Phase::Waiting, 0);
      _input = _state->ConcentrateBasketBudsAmount;
      // Fixed here, so a new yield during the rest applies to the next batch. 50 buds at 2.6 make
      // 130 before SoundRate.
      _output = SoundRate(_input * _yield);
      return Enter(Phase::Resting, _restSeconds);
    case Phase::Resting:
      Produce();
      return Enter(Phase::Processing, _processingSeconds);
    case Phase::Processing:
      return Enter(Phase::Waiting, 0);
  }
}

void ConcentrateMachine::Produce() {
  double& basket = _state->ConcentrateBasketBudsAmount;
  // Buds that fell in during the rest remain: of 70, with 50 in the batch, 20 are left. Clearing
  // _input in the same line keeps Show from subtracting the batch twice.
  basket = std::max(basket - std::exchange(_input, 0), 0.0);
  _state->ProductionAmount = Money::Sum(_state->ProductionAmount, _output);
  _state->LifetimeProduction = Money::Sum(_state->LifetimeProduction, _output);
  Conveyor->Add(_icon->sprite(), _output, _outlet->transform().WorldPosition());
}

void ConcentrateMachine::HandOver(const ConveyorBud& bud) {
  _row->GrowRoom().TopConveyor->SpawnBud(bud.BudSprite(), bud.ProductionValue,
                                         Conveyor->transform().WorldPosition(), *_row, HandOverSeconds);
}

void ConcentrateMachine::Show() {
  // The batch is shown in the machine rather than in the basket: 70 buds with 50 in the batch show
  // 20, both before and after Produce.
  const double waiting = _state->ConcentrateBasketBudsAmount - _input;
  _basket->SetFill(static_cast<float>(std::min(waiting / FullBasket, 1.0)));
  _basketLabel->Show(waiting);

  const bool isResting = _phase == Phase::Resting;
  const bool isProcessing = _phase == Phase::Processing;
  const float passed = _phaseSeconds > 0 ? std::min(_time / _phaseSeconds, 1.0f) : 1;
  _contentLabel->Show(isProcessing ? _output : _input);
  // Fills during the rest and empties during processing: after 1 of 4 seconds it stands at 0.25 or
  // 0.75.
  _progressFill->transform().SetScale({1, isResting ? passed : isProcessing ? 1 - passed : 0});
  // Red is lit while waiting and starting.
  _red->SetAlpha(isResting || isProcessing ? UnlitLamp : 1);
  _yellow->SetAlpha(isResting ? 1 : UnlitLamp);
  _green->SetAlpha(isProcessing ? 1 : UnlitLamp);
}

}  // namespace Tovra
