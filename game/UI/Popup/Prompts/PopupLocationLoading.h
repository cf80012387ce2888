#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;

// Covers the game while the player travels, and shows where to.
class PopupLocationLoading final : public BasePopup<PopupLocationLoading> {
 public:
  bool IsFading() const { return _isFading; }

  float ProgressBarProgress() const;
  void SetProgressBarProgress(float progress);
  void SetTravelLocation(std::string_view locationName, bool isPrestige);
  // Reads Key as the location's id, Text as its name, and a Number other than 0 as a renovation.
  void Open(const ScreenRequest& request) override;
  void Show() override;
  // Fades out first. Ignored during a fade.
  void Hide() override;

  void Fields(Engine::FieldList& f);

  float FadeDuration = 0.2f;
  float ProgressBarMinFill = 0.05f;

 private:
  void ShowScenery(std::string_view locationId, bool isPrestige);
  void Fade(float from, float to, float seconds, std::function<void()> then);

  Engine::Ref<Engine::Label> _progressText;
  Engine::Ref<Engine::Image> _progressBar;
  // Shows its child "Renovation", or that of the vehicle.
  Engine::Ref<TransformToggle> _scenery;
  std::vector<Engine::Ref<Engine::Image>> _pictures;
  bool _isFading = false;
};

}  // namespace Tovra
