#pragma once

#include <utility>
#include <vector>

#include "game/Core/Analytics.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

enum class ETableLevelupSource;
struct PlotMilestoneDrop;

// Reports that take several frames, or tell of more than one record.
class AnalyticsManager final : public BaseGameManager<AnalyticsManager>,
                               public Analytics,
                               public AnalyticsReceiver {
 public:
  using TableLevelups = std::vector<std::pair<Engine::Ptr<PlotState>, PlotMilestoneDrop>>;

  static constexpr int TableLevelupEventsPerFrame = 8;

  static void SendTableLevelup(const PlotState& plot, const PlotMilestoneDrop& drop,
                               ETableLevelupSource source);
  // Tells of the tables as they are now, over as many frames as it takes; without a manager, at once.
  static void SendTableLevelupBatch(const TableLevelups& levelups, ETableLevelupSource source);

  void TakeEvent(std::string_view name, std::span<const AnalyticsParameter> parameters,
                 bool includeDefaultParameters) override;
  void TakeUserProperty(std::string_view key, const AnalyticsValue& value) override;

  void Created() override;
};

}  // namespace Tovra
