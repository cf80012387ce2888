/*
 * Plays a machine from plain fields: setters decide what the Device calls report, and nothing
 * reaches the real system. Addresses still come through Device::OpenWebAddress(), whose check runs
 * before Open() adds them to the list.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/Platform/Device.h"

namespace Engine {

// A device that is whatever it is told to be, and only notes what it is asked to do.
class HeadlessDevice final : public Device {
 public:
  const DeviceFacts& Facts() const override { return _facts; }
  // Replaces all the facts, so whatever the new ones leave out is empty or zero and does not keep
  // its default from below.
  void SetFacts(DeviceFacts facts) { _facts = std::move(facts); }
  Reachability reachability() const override { return _reachability; }
  void SetReachability(Reachability reachability) { _reachability = reachability; }
  std::string ClipboardText() const override { return _clipboardText; }
  void SetClipboardText(const std::string& text) override { _clipboardText = text; }

  // Escaped, in the order of opening and with repeats kept; refused addresses do not appear.
  const std::vector<std::string>& OpenedAddresses() const { return _openedAddresses; }

  bool CanVibrate() const override { return _canVibrate; }
  void SetCanVibrate(bool canVibrate) { _canVibrate = canVibrate; }
  void PlayHaptic() override {}

 private:
  bool Open(const std::string& checkedAddress) override {
    _openedAddresses.push_back(checkedAddress);
    // No system can fail here, so OpenWebAddress() gives true for every allowed address.
    return true;
  }

  DeviceFacts _facts{.Model = "Headless",
                     .OperatingSystem = "Headless",
                     .SystemMegabytes = 4096,
                     .GraphicsMegabytes = 1024,
                     .ProcessorCount = 4,
                     .Language = "en",
                     .Country = "US"};
  Reachability _reachability = Reachability::LocalNetwork;
  bool _canVibrate = true;
  std::string _clipboardText;
  std::vector<std::string> _openedAddresses;
};

}  // namespace Engine
