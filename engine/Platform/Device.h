#pragma once

#include <string>
#include <string_view>

namespace Engine {

// What does not change about a machine while the program runs. What it does not tell is empty or zero.
struct DeviceFacts {
  std::string Model;
  std::string OperatingSystem;
  int SystemMegabytes = 0;
  int GraphicsMegabytes = 0;
  int ProcessorCount = 0;
  // Two-letter codes, such as "pt" and "BR".
  std::string Language;
  std::string Country;
};

enum class Reachability { NotReachable, CarrierData, LocalNetwork };

// The facts of the machine and the small services of its system.
class Device {
 public:
  virtual ~Device() = default;

  virtual const DeviceFacts& Facts() const = 0;
  virtual Reachability reachability() const = 0;

  virtual std::string ClipboardText() const = 0;
  virtual void SetClipboardText(const std::string& text) = 0;
  virtual bool CanVibrate() const = 0;
  // One short pop.
  virtual void PlayHaptic() = 0;
  // Hands a page, a mail or a store address to the system. Anything else is logged and gives false, because
  // addresses also come from servers and must not start programs or open files.
  bool OpenWebAddress(std::string_view address);

 private:
  virtual bool Open(const std::string& checkedAddress) = 0;
};

}  // namespace Engine
