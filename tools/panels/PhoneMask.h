#pragma once

#include <optional>

#include "engine/Math/Pixels.h"
#include "tools/panels/Panel.h"

namespace Tools::Panels {

// Lays the frame of a tall phone over the picture, with its notch and the zones that its system wants.
class PhoneMask final : public Panel {
 public:
  enum class Device { IPHONE_X, IPHONE_XS_MAX };

  // Held upright.
  static Engine::PixelSize MaskSize(Device device);
  // The first whose mask is as wide or as high as that, in pixels.
  static std::optional<Device> DeviceOfScreen(int width);

  PhoneMask();

  void SetDevice(std::optional<Device> device) { _device = device; }

  const char* Title() const override { return "Phones"; }
  void Draw() override;
  void Step() override;

 private:
  std::optional<Device> _device;
  // Otherwise it lies on the left.
  bool _hasNotchOnRight = false;
  bool _showsMask = true;
  bool _showsZones = true;
  bool _showsHomeBar = true;
  bool _showsReferenceZone = false;
  bool _showsMargins = false;
  int _marginSize = 100;
};

}  // namespace Tools::Panels
