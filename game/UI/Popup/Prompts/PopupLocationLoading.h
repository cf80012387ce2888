#pragma once

#include <functional>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Covers the game while the player travels.
class PopupLocationLoading final : public BasePopup<PopupLocationLoading> {
 public:
  bool IsFading() const { return _isFading; }
  float ProgressBarProgress() const;

  void SetProgressBarProgress(float progress);
  void SetTravelLocation(std::string_view locationName, bool isPrestige);
  // Reads Text as the location's name, and a Number other than 0 as a renovation.
  void Open(const ScreenRequest& request) override;
  void Show() override;
  // Fades out first. Ignored during a fade.
  void Hide() override;

  void Fields(Engine::FieldList& f);

  float FadeDuration = 0.2f;
  float ProgressBarMinFill = 0.05f;

 private:
  void Fade(float from, float to, float seconds, std::function<void()> then);

  Engine::Ref<Engine::Label> _progressText;
  Engine::Ref<Engine::Image> _progressBar;
  bool _isFading = false;
};

}  // namespace Tovra
