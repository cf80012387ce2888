#include "game/Online/Whereabouts.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Records/Json.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/Preferences.h"
#include "game/LocalConfig.h"
#include "game/Online/ServerSettings.h"

namespace Tovra {
namespace {

constexpr const char* FileName = "Whereabouts.json";
constexpr const char* Draft = "draft";
constexpr const char* StartFile = "Starting.txt";

std::string ReadIfThere(const Whereabouts::Path& file) {
  return exists(file) ? Engine::Files::Read(file) : "";
}

std::string AddressOf(const Whereabouts::Path& folder) {
  return ServerSettings::AddressIn(ReadIfThere(folder / LocalConfig::liveConfigLocalPath.substr(1)));
}

// Another machine may have the address now of one that has proved itself before.
bool IsOf(const Whereabouts::Path& folder, std::string_view address, std::string_view key) {
  const std::string known = ReadIfThere(folder / Whereabouts::KeyFile);
  return known.empty() ? AddressOf(folder) == address : known == key;
}

}  // namespace

Whereabouts::Whereabouts(const Path& home) : _home(std::filesystem::absolute(home)) {
  create_directories(_home);
  if (!exists(_home / FileName)) return;
  // At home he can always play.
  Engine::Guarded("where the player is",
                  [&] { _now = Engine::Json::Parse<Now>(Engine::Files::Read(_home / FileName)); });
  if (IsAway() && !is_directory(Folder())) _now.Server.clear();
  _hasStartedInVain = IsAway() && exists(Folder() / StartFile);
}

Whereabouts::Path Whereabouts::Home() {
  return Exists() ? Current()._home : Engine::DataFolder::Current().Path();
}

std::string Whereabouts::TextAtHome(std::string_view key) {
  if (!Current().IsAway()) return Engine::Preferences::Current().GetString(key);
  std::string text;
  Engine::Guarded("the preferences at home",
                  [&] { text = Engine::PreferenceFiles::ReadText(Home() / PreferencesFolder, key); });
  return text;
}

Whereabouts::Path Whereabouts::Folder() const {
  return IsAway() ? Engine::Files::Inside(Servers(), _now.Server) : _home;
}

Whereabouts::Path Whereabouts::FolderOf(std::string_view address, std::string_view key) const {
  if (address == AddressOfHome()) return _home;
  if (!exists(Servers())) return {};
  for (const auto& entry : std::filesystem::directory_iterator(Servers())) {
    if (entry.path().filename() != Draft && IsOf(entry, address, key)) return entry;
  }
  return {};
}

bool Whereabouts::HasProof(std::string_view address) const {
  return exists(Servers()) &&
         std::ranges::any_of(std::filesystem::directory_iterator(Servers()), [address](const auto& entry) {
           return exists(entry.path() / KeyFile) && AddressOf(entry) == address;
         });
}

Whereabouts::Path Whereabouts::AddFolder(const std::function<void(const Path& folder)>& fill) const {
  const Path draft = Servers() / Draft;
  remove_all(draft);
  create_directories(draft);
  fill(draft);
  int number = 1;
  while (exists(Servers() / std::to_string(number))) number++;
  const Path folder = Servers() / std::to_string(number);
  rename(draft, folder);
  return folder;
}

void Whereabouts::NoteStart() const {
  if (!IsAway()) return;
  // Even a full disk keeps nobody away.
  Engine::Guarded("the note of a start", [&] { Engine::Files::Write(Folder() / StartFile, ""); });
}

void Whereabouts::NoteArrival() const {
  std::error_code ignored;
  remove(Folder() / StartFile, ignored);
}

void Whereabouts::Go(const Path& folder, const std::string& addressOfHome) {
  if (folder == _home) {
    std::error_code ignored;
    remove(_home / FileName, ignored);
    _now = {};
    return;
  }
  Now next{folder.filename(), addressOfHome};
  Engine::Files::Write(_home / FileName, Engine::Json::Write(next));
  _now = std::move(next);
}

Whereabouts::Path Whereabouts::Servers() const { return _home / "Servers"; }

std::string Whereabouts::AddressOfHome() const {
  return IsAway() ? _now.AddressOfHome : ServerSettings::MeetingPlace();
}

void Whereabouts::Now::Fields(Engine::FieldList& f) {
  f("server", Server);
  f("home", AddressOfHome);
}

}  // namespace Tovra
