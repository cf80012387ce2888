/*
 * Lets one start of the program tell another something through files in the data folder. The
 * window's place is written when a session ends and read at the next start; an empty file, left by
 * a second process, calls the first one's window forward. A routine looks for that file twice a
 * second. The notifications get a command that starts this same program on the same folder.
 */
#include "program/Desktop/DesktopSession.h"

#include <fstream>
#include <sstream>

#include "engine/Core/Guarded.h"
#include "engine/Routines/Routines.h"
#include "engine/Storage/Files.h"

namespace Desktop {
namespace {

constexpr const char* PlaceFile = "Window.txt";
constexpr const char* SummonsFile = "ComeForward.txt";
constexpr double SecondsBetweenSummons = 0.5;

// By which this program can be started again.
std::vector<std::string> OwnCommand(const std::filesystem::path& dataFolder) {
  // Both paths are absolute, because the command may be run from another working directory.
  return {std::filesystem::read_symlink("/proc/self/exe"), "--data", absolute(dataFolder)};
}

}  // namespace

DesktopSession::DesktopSession(Engine::WindowPlatform& window, const std::filesystem::path& dataFolder)
    : _window(window),
      _dataFolder(dataFolder),
      _notifications(OwnCommand(dataFolder), dataFolder, [&window] { return window.HasFocus(); }) {
  Engine::Routines::Every(_lifetime, 0, SecondsBetweenSummons, [this] { FollowSummons(); });
}

DesktopSession::~DesktopSession() {
  // An exception that left the destructor would end the program, hence the guard around the
  // writing.
  Engine::Guarded("keeping the window's place", [this] {
    const Engine::WindowPlace& place = _window.Place();
    std::ostringstream text;
    // RestoreWindow reads the six values in this same order; the two flags are written as 0 or 1.
    text << place.X << ' ' << place.Y << ' ' << place.Size.Width << ' ' << place.Size.Height << ' '
         << place.IsMaximized << ' ' << place.IsFullscreen << '\n';
    Engine::Files::Write(_dataFolder / PlaceFile, text.str());
  });
}

void DesktopSession::RestoreWindow(Engine::WindowPlatform& window, const std::filesystem::path& dataFolder) {
  Engine::WindowPlace place;
  std::ifstream file(dataFolder / PlaceFile);
  file >> place.X >> place.Y >> place.Size.Width >> place.Size.Height >> place.IsMaximized >>
      place.IsFullscreen;
  // A missing or shortened file leaves the stream failed, and then no half-read place is used.
  if (file) window.SetPlace(place);
}

void DesktopSession::SummonWindow(const std::filesystem::path& dataFolder) {
  Engine::Files::Write(dataFolder / SummonsFile, "");
}

void DesktopSession::FollowSummons() {
  std::error_code unknown;
  // True only if a file was really deleted, so one summons brings the window forward once. With
  // the error code, a failure does not throw into the frame.
  if (std::filesystem::remove(_dataFolder / SummonsFile, unknown)) _window.ComeForward();
}

}  // namespace Desktop
