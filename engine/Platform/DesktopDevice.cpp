/*
 * Answers for a desktop machine through SDL, uname and two Linux system files. The constructor
 * gathers the facts once, and Facts() only hands them out. Clipboard and web addresses go to SDL
 * at each call, where a failure to copy or open is logged rather than thrown.
 */
#include "engine/Platform/DesktopDevice.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <cstdint>
#include <fstream>

#include "engine/Core/Log.h"
#include "engine/Core/Owned.h"
#include "engine/Core/ParseNumber.h"

namespace Engine {
namespace {

// A file that is missing or unreadable gives an empty string.
std::string FirstLine(const char* path) {
  std::ifstream file(path);
  std::string line;
  std::getline(file, line);
  return line;
}

// OpenGL ES cannot be asked, and only some drivers tell the system.
int ReadGraphicsMegabytes() {
  const auto bytes = ParseNumber<std::uint64_t>(FirstLine("/sys/class/drm/card0/device/mem_info_vram_total"));
  // Shifting by 20 turns bytes into megabytes, so 8589934592 becomes 8192. Without a number the
  // result is 0, and the cap keeps the cast within range.
  return static_cast<int>(std::min<std::uint64_t>(bytes.value_or(0) >> 20, SDL_MAX_SINT32));
}

bool Succeeded(int result, const std::string& otherwise) {
  if (result != 0) Log::Write(Log::Level::Warning, otherwise + ": " + SDL_GetError());
  return result == 0;
}

}  // namespace

DesktopDevice::DesktopDevice() {
  _facts.Model = FirstLine("/sys/class/dmi/id/product_name");
  if (utsname system{}; uname(&system) == 0) {
    _facts.OperatingSystem = std::string(system.sysname) + " " + system.release;
    // The processor's architecture stands in when there is no product name.
    if (_facts.Model.empty()) _facts.Model = system.machine;
  }
  _facts.SystemMegabytes = SDL_GetSystemRAM();
  _facts.GraphicsMegabytes = ReadGraphicsMegabytes();
  _facts.ProcessorCount = SDL_GetCPUCount();
  const Owned<SDL_Locale, SDL_free> locale(SDL_GetPreferredLocales());
  // Only the first, most preferred locale counts, and its country may be null.
  if (locale && locale->language) {
    _facts.Language = locale->language;
    if (locale->country) _facts.Country = locale->country;
  }
}

std::string DesktopDevice::ClipboardText() const {
  const Owned<char, SDL_free> text(SDL_GetClipboardText());
  return text ? text.get() : "";
}

void DesktopDevice::SetClipboardText(const std::string& text) {
  Succeeded(SDL_SetClipboardText(text.c_str()), "cannot copy to the clipboard");
}

bool DesktopDevice::Open(const std::string& checkedAddress) {
  return Succeeded(SDL_OpenURL(checkedAddress.c_str()), "cannot open a web address");
}

}  // namespace Engine
