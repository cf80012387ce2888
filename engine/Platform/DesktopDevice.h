#pragma once

#include "engine/Platform/Device.h"

namespace Engine {

// The computer that the program runs on. Its clipboard needs an open window.
class DesktopDevice final : public Device {
 public:
  DesktopDevice();

  const DeviceFacts& Facts() const override { return _facts; }
  // A server on the same machine is within reach even with the cable pulled.
  Reachability reachability() const override { return Reachability::LocalNetwork; }

  std::string ClipboardText() const override;
  void SetClipboardText(const std::string& text) override;
  bool CanVibrate() const override { return false; }
  void PlayHaptic() override {}

 private:
  bool Open(const std::string& checkedAddress) override;

  DeviceFacts _facts;
};

}  // namespace Engine
