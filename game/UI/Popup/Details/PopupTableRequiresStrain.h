#pragma once

#include <functional>

#include "game/Managers/Strains/SeedFetching.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class StrainInfoComponent;
class TransformToggle;
enum class ETableRequireStrainReason;

// Explains why a table that takes only one strain cannot be planted yet.
class PopupTableRequiresStrain final : public BasePopup<PopupTableRequiresStrain> {
 public:
  // Reads PlotIndex, and the reason from Number. OnChosen is called once a seed has been fetched.
  void Open(const ScreenRequest& request) override;
  // Nothing opens for a table that takes any strain.
  void ShowForPlot(const PlotComponent& plot, ETableRequireStrainReason reason);

  void ViewStrainInfo();
  void FetchSeed();

  void OnHide() override { _onFetched = {}; }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<StrainInfoComponent> _strainInfo;
  Engine::Ref<Engine::Label> _title, _requirementDescription, _tip;
  Engine::Ref<TransformToggle> _strainLockedToggle;
  Engine::Ref<Engine::SceneObject> _fetchButton;
  Engine::Ref<Engine::Label> _placeLabel;

  std::function<SeedFetching::Offer()> _findSeed;
  std::function<void(std::string_view)> _onFetched;
};

}  // namespace Tovra
