#include "game/Online/Whereabouts.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Records/Json.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/Preferences.h"
#include "game/LocalConfig.h"
#include "game/Online/ServerAddress.h"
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

// How well a server's folder fits one at that address, which has proved that key if any; 0 for that of
// another.
int FitOf(const Whereabouts::Path& folder, std::string_view address, std::string_view key) {
  const std::string known = ReadIfThere(folder / Whereabouts::KeyFile);
  const std::string own = AddressOf(folder);
  const bool isSame = ServerAddress::AreSame(own, address);
  const bool hasProved = !known.empty() && known == key;
  // Another machine may have the number now of one that has proved itself before. Names stay, and may find no
  // proof one day.
  const bool isLikely = known.empty() || (key.empty() && !ServerAddress::NameInNetwork(address).empty());
  if (!hasProved && !(isSame && isLikely)) return 0;
  // He may have a game for each spelling, from before they were known for one server.
  return own == address ? 3 : isSame ? 2 : 1;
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
  if (ServerAddress::AreSame(address, AddressOfHome())) return _home;
  Path best;
  int fit = 0;
  for (const Path& folder : Visited()) {
    const int its = FitOf(folder, address, key);
    if (its <= fit) continue;
    best = folder;
    fit = its;
  }
  return best;
}

bool Whereabouts::HasProof(std::string_view address) const {
  return std::ranges::any_of(Visited(), [address](const Path& folder) {
    return exists(folder / KeyFile) && ServerAddress::AreSame(AddressOf(folder), address);
  });
}

bool Whereabouts::HasKey(std::string_view key) const {
  return std::ranges::any_of(Visited(),
                             [key](const Path& folder) { return ReadIfThere(folder / KeyFile) == key; });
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

std::vector<Whereabouts::Path> Whereabouts::Visited() const {
  std::vector<Path> folders;
  if (!exists(Servers())) return folders;
  for (const auto& entry : std::filesystem::directory_iterator(Servers())) {
    if (entry.path().filename() != Draft) folders.push_back(entry);
  }
  std::ranges::sort(folders);
  return folders;
}

std::string Whereabouts::AddressOfHome() const {
  return IsAway() ? _now.AddressOfHome : ServerSettings::MeetingPlace();
}

void Whereabouts::Now::Fields(Engine::FieldList& f) {
  f("server", Server);
  f("home", AddressOfHome);
}

}  // namespace Tovra
