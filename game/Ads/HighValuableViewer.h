#pragma once

namespace Tovra {

// Marks the player whose videos earn well. One good video gives the mark; it is lost when the average of the
// last few falls too low. VIPs never carry it.
class HighValuableViewer {
 public:
  // Of one video, in units of the currency.
  void UpdateLastFiveAdsRevenueHistory(double revenue);
  // Decides anew from what is recorded.
  void UpdateHighValuableViewer();
  // The same, and tells of it.
  void CheckConditionsChanged();
};

}  // namespace Tovra
