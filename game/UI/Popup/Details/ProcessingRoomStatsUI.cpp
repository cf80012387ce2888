/*
 * Compares the current processing room with the state it would have NumberOfLevels further on, and
 * writes both into three labels. Callers set NumberOfLevels first and then call Refresh; without a
 * location the labels stay as they are.
 */
#include "game/UI/Popup/Details/ProcessingRoomStatsUI.h"

#include "engine/Scene/Registration.h"
#include "game/Economy/GameStateQuery.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/UI/Components/Text/GainText.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using namespace GainText;

const Engine::ComponentRegistration<ProcessingRoomStatsUI> RegisteredProcessingRoomStatsUI;

void ProcessingRoomStatsUI::Refresh() {
  const auto location = locationState();
  if (!location) return;
  const ProcessingRoomState& now = *location->ProcessingRoom;
  // The addition saturates, so a very large NumberOfLevels cannot overflow the level.
  const auto next = GameStateQuery::Instance()->GetProcessingRoomState(
      *location, SafeConvert::SaturatingAdd(now.Level, NumberOfLevels));
  const bool canGain = !now.MaxLevelReached();
  // Bottles are whole numbers, so a few levels may add none. From 12 to 15 the gain is 3; from 12
  // to 12 it is left out.
  const int moreBottles = next->BottlesPerMinute() - now.BottlesPerMinute();
  _bottlesPerMinuteLabel->SetText(std::to_string(now.BottlesPerMinute()) +
                                  (canGain && moreBottles > 0 ? Gain(std::to_string(moreBottles)) : ""));
  _bottleSizeLabel->SetText(AmountWithGain(now.Production(), next->Production(), canGain));
  _profitPerSecondLabel->SetText(
      AmountWithGain(now.TransportationPerSecond(), next->TransportationPerSecond(), canGain));
}

void ProcessingRoomStatsUI::Fields(Engine::FieldList& f) {
  f("BottlesPerMinuteLabel", _bottlesPerMinuteLabel);
  f("BottleSizeLabel", _bottleSizeLabel);
  f("ProfitPerSecondLabel", _profitPerSecondLabel);
}

}  // namespace Tovra
