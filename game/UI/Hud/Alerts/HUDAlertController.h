#pragma once

#include <string_view>
#include <vector>

#include "game/Core/Singleton.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"

namespace Tovra {

class HUDAlertIcon;

// Shows what is ready or worth doing in a short row of icons, the most important first. Whatever removes an
// alert, it stays away for its cooldown.
class HUDAlertController final : public Singleton<HUDAlertController> {
 public:
  static bool IsEligibleForAlerts();
  static int MaxHUDAlertsForLocation();
  // Shown, or waiting for its turn.
  bool IsAlertTypeVisible(std::string_view type) const;
  Engine::Ref<HUDAlertIcon> FindUIForAlert(std::string_view type) const;

  // For whoever has dealt with what it is about.
  void ClearAlert(std::string_view type);
  // Leads where the alert says, and removes it.
  void OpenAlert(const HUDAlertKind& kind);

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<HUDAlertIcon> AlertIconPrefab;
  Engine::Ref<Engine::SceneObject> IconRoot;
  float IconXSpacing = 100;

 private:
  enum class Cause { Ended, Travelled };

  // Whoever has not come far enough keeps none from before he renovated or travelled.
  void RefreshEligibility();
  void PollForCheapAlerts();
  // One after the other, so that no frame pays for all.
  void PollNextExpensiveAlert();
  void Poll(const HUDAlertKind& kind, Cause cause);
  void CheckPendingAlerts();
  // The least important one that shows, if that kind matters more: nobody may ever tap it.
  const HUDAlertKind* FindLesserThan(const HUDAlertKind& kind) const;
  void Queue(const HUDAlertKind& kind);
  void TakeDown(const HUDAlertKind& kind);
  void Remove(const HUDAlertKind& kind, Cause cause);
  void OnLocationChanged();
  void OnModeChanged();
  void UpdateAlertLayout();

  bool _isEligible = false;
  std::size_t _lastExpensive = 0;
  // In the order of their priorities.
  std::vector<const HUDAlertKind*> _pending;
  // In the order in which they were shown.
  std::vector<Engine::Ref<HUDAlertIcon>> _icons;
};

}  // namespace Tovra
