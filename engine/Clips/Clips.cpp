/*
 * Loads clips on first demand and gives the listed drivers their turns. Drivers add themselves to
 * _busy through Wake, and Advance drops them once they stop running or have nothing left to do.
 */
#include "engine/Clips/Clips.h"

#include <stdexcept>

#include "engine/Clips/ClipDriver.h"
#include "engine/Clips/ClipReader.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Storage/Resources.h"
#include "engine/Storage/XmlFile.h"

namespace Engine {
namespace {

std::string FileName(std::string_view name) { return "clips/" + std::string(name) + ".xml"; }

}  // namespace

Clips::Clips(const Resources& resources) : _resources(resources) {}

Clips::~Clips() = default;

const Clip* Clips::Find(std::string_view name) {
  if (name.empty()) return nullptr;
  if (const auto found = _clips.find(name); found != _clips.end()) return found->second.get();
  Guarded("the clip " + std::string(name), [&] { Define(name, _resources.Read(FileName(name))); });
  // After a failure this puts a null under the name, so later calls return at once, the file is
  // not read again, and Define refuses the name.
  return _clips[std::string(name)].get();
}

void Clips::Define(std::string_view name, std::string text) {
  if (_clips.contains(name)) throw std::logic_error("there is a clip " + std::string(name) + " already");
  const XmlFile file(FileName(name), std::move(text));
  _clips.emplace(name, std::make_unique<Clip>(ReadClip(file, std::string(name))));
}

void Clips::ReportOnce(std::string message) {
  const auto [entry, isNew] = _reported.insert(std::move(message));
  if (isNew) Log::Write(Log::Level::Error, *entry);
}

void Clips::Advance() {
  // Those that a handler starts join at the end and have their turn in the next frame.
  for (std::size_t index = 0, count = _busy.size(); index < count; index++) {
    // Looked up by index each time, because a driver woken by a handler can make _busy move its
    // storage.
    ClipDriver* driver = _busy[index].Get();
    if (!driver || !driver->IsRunning()) continue;
    if (driver->IsStill()) {
      driver->SkipTurn();
    } else {
      Guarded([&] { return Describe(*driver); }, [&] { driver->TakeTurn(); });
    }
  }
  std::erase_if(_busy, [](const Ref<ClipDriver>& driver) {
    if (!driver) return true;
    // The flag must agree with the list, or Wake would skip the driver or list it twice.
    driver->_isListed = driver->IsRunning() && driver->IsBusy();
    return !driver->_isListed;
  });
}

}  // namespace Engine
