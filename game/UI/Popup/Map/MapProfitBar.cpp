/*
 * Turns a town's earnings into the look and the speed of a bar that fills over and over. Show
 * picks both from the town's rank between the least and the most of its country, and Step moves
 * the bar on each frame and raises OnFull as it wraps round.
 */
#include "game/UI/Popup/Map/MapProfitBar.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapProfitBar> RegisteredMapProfitBar;

// Among the towns of the country, and 1 where all earn alike.
float RankOf(const MapProfitBar::Profits& profits) {
  const double range = profits.Most - profits.Least;
  // Own 30 between 10 and 50 gives 20 / 40 = 0.5. The check on the range avoids a division by
  // zero.
  return range > 0 ? static_cast<float>(std::clamp((profits.Own - profits.Least) / range, 0.0, 1.0)) : 1;
}

}  // namespace

EMapLocationWidgetBarProfit MapProfitBar::StyleFor(const Profits& profits) {
  using enum EMapLocationWidgetBarProfit;
  if (profits.IsBoosted) return BOOSTED;
  const float rank = RankOf(profits);
  if (rank <= defaultSettings().LowProfitUnboosted) return LOW;
  return rank >= defaultSettings().HighProfitUnboosted ? HIGH : MEDIUM;
}

float MapProfitBar::FillSeconds(const Profits& profits) {
  if (!(profits.Own > 0)) return 0;
  const auto& settings = defaultSettings();
  const float least = profits.IsBoosted ? settings.MapBarMinSecondsBoosted : settings.MapBarMinSeconds;
  const float most = profits.IsBoosted ? settings.MapBarMaxSecondsBoosted : settings.MapBarMaxSeconds;
  // Rank 0 takes the longest time and rank 1 the shortest.
  return std::lerp(most, least, RankOf(profits));
}

void MapProfitBar::Show(const Profits& profits) {
  const auto style = static_cast<std::size_t>(StyleFor(profits));
  // The style is an index here, so the fills must be in the order of the enum.
  for (std::size_t index = 0; index < _fills.size(); index++)
    _fills[index]->Object().SetActive(index == style);
  _fill = style < _fills.size() ? _fills[style] : nullptr;
  _fillSeconds = FillSeconds(profits);
  if (_fillSeconds == 0) _share = 0;
  if (_fill) _fill->SetFillAmount(_share);
}

void MapProfitBar::Step() {
  if (!_fill || _fillSeconds <= 0) return;
  _share += Engine::Clock::Current().FrameSeconds() / _fillSeconds;
  const bool isFull = _share >= 1;
  // Keeps what goes beyond full: 1.2 goes on from 0.2.
  _share -= std::floor(_share);
  _fill->SetFillAmount(_share);
  if (isFull) OnFull.Raise();
}

void MapProfitBar::Fields(Engine::FieldList& f) { f("profitBarData", _fills); }

}  // namespace Tovra
