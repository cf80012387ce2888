/*
 * Keeps track of which folder the player's game lies in: home itself, or a numbered folder below
 * "Servers". Go writes the choice to Whereabouts.json at home, and the constructor reads it at the
 * next start. FolderOf finds the folder of a server again by weighing its configured address, its
 * proved key and its former addresses. These are read from the disk at each question, so only the
 * home path and the current choice are held in memory.
 */
#include "game/Online/Whereabouts.h"

#include <algorithm>
#include <utility>

#include "engine/Core/Guarded.h"
#include "engine/Records/Json.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/Preferences.h"
#include "game/LocalConfig.h"
#include "game/Online/ServerAddress.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/StartNotes.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

constexpr const char* FileName = "Whereabouts.json";
constexpr const char* Draft = "draft";

std::string AddressOf(const Whereabouts::Path& folder) {
  // The first character is dropped because a path that begins with a slash would replace the
  // folder when joined to it.
  return ServerSettings::AddressIn(
      Engine::Files::ReadIfThere(folder / LocalConfig::liveConfigLocalPath.substr(1)));
}

// What it has proved, and then the addresses at which it was known before.
std::vector<std::string> KeyLinesIn(const Whereabouts::Path& folder) {
  // Callers take the first line unasked, so Split has to give one even for an empty text.
  const std::string text = Engine::Files::ReadIfThere(folder / Whereabouts::KeyFile);
  const auto lines = Strings::Split(text, '\n');
  return {lines.begin(), lines.end()};
}

// How well a server's folder fits one at that address, which has proved that much; 0 for that of another.
int FitOf(const Whereabouts::Path& folder, std::string_view address, const Whereabouts::Proof& proof) {
  const std::vector<std::string> lines = KeyLinesIn(folder);
  const std::string& known = lines.front();
  const std::string own = AddressOf(folder);
  const bool isSame = ServerAddress::AreSame(own, address);
  // The first line is the key alone or the key with " there", and both begin with the key. Only
  // the bare one lets a server be known at any address.
  const bool isKnown = !proof.Key.empty() && known.starts_with(proof.Key);
  const bool isKnownAnywhere = isKnown && known == proof.Key && !proof.IsOfAddress;
  // Another machine may have the number now of one that has proved itself before. Names stay, and may find no
  // proof one day.
  const bool isLikely =
      known.empty() || (proof.Key.empty() && !ServerAddress::NameInNetwork(address).empty());
  const bool wasThere = std::ranges::any_of(
      lines, [address](const std::string& line) { return ServerAddress::AreSame(line, address); });
  // Three ways lead in: a key that holds anywhere, the same address with nothing against it, or
  // the key at its present or a former address. The same spelling then gives 3, another spelling
  // 2, and a match by key alone 1.
  if (!isKnownAnywhere && !(isSame && isLikely) && !(isKnown && (isSame || wasThere))) return 0;
  // He may have a game for each spelling, from before they were known for one server.
  return own == address ? 3 : isSame ? 2 : 1;
}

}  // namespace

Whereabouts::Whereabouts(const Path& home) : _home(std::filesystem::absolute(home)) {
  create_directories(_home);
  // At home he can always play.
  Engine::Guarded("where the player is", [&] {
    if (exists(_home / FileName)) _now = Engine::Json::Parse<Now>(Engine::Files::Read(_home / FileName));
  });
  // If the server's folder has been deleted, he starts at home.
  if (IsAway() && !is_directory(Folder())) _now.Server.clear();
}

Whereabouts::Path Whereabouts::Home() {
  return Exists() ? Current()._home : Engine::DataFolder::Current().Path();
}

std::string Whereabouts::TextAtHome(std::string_view key) {
  // The running preferences are those of the folder he plays in, so while he is away the files at
  // home are read instead.
  if (!Current().IsAway()) return Engine::Preferences::Current().GetString(key);
  std::string text;
  Engine::Guarded("the preferences at home",
                  [&] { text = Engine::PreferenceFiles::ReadText(Home() / PreferencesFolder, key); });
  return text;
}

Whereabouts::Path Whereabouts::Folder() const {
  return IsAway() ? Engine::Files::Inside(Servers(), _now.Server) : _home;
}

Whereabouts::Path Whereabouts::FolderOf(std::string_view address, const Proof& proof) const {
  if (ServerAddress::AreSame(address, AddressOfHome())) return _home;
  Path best;
  int fit = 0;
  for (const Path& folder : Visited()) {
    const int its = FitOf(folder, address, proof);
    // Only a better fit replaces the last one, so among equals the first in the order of Visited
    // wins.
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
                             [key](const Path& folder) { return KeyLinesIn(folder).front() == key; });
}

void Whereabouts::NoteFormerAddress(const Path& folder) {
  const std::vector<std::string> lines = KeyLinesIn(folder);
  const std::string former = AddressOf(folder);
  // Without a proved key there is nothing to tie an address to, and one already listed is not
  // added twice.
  if (!lines.front().empty() && std::ranges::count(lines, former) == 0)
    Engine::Files::Write(folder / KeyFile,
                         Engine::Files::ReadIfThere(folder / KeyFile).append("\n").append(former));
}

Whereabouts::Path Whereabouts::AddFolder(const std::function<void(const Path& folder)>& fill) const {
  const Path draft = Servers() / Draft;
  // A fill that threw may have left a draft behind. Visited passes over that name, so a
  // half-filled folder is not taken for a server's.
  remove_all(draft);
  create_directories(draft);
  fill(draft);
  int number = 1;
  while (exists(Servers() / std::to_string(number))) number++;
  // The first free number is used: with 1 and 3 there, the new folder is 2.
  const Path folder = Servers() / std::to_string(number);
  rename(draft, folder);
  return folder;
}

void Whereabouts::Go(const Path& folder, const std::string& addressOfHome) {
  if (folder == _home) {
    // Home is where no file says otherwise, so removing it is enough, and a failure to do so does
    // not stop him for this run.
    std::error_code ignored;
    remove(_home / FileName, ignored);
    _now = {};
    return;
  }
  StartNotes(folder).NoteWay();
  Now next{folder.filename(), addressOfHome};
  // Written before _now changes: if this throws, memory still says where he was.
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
  // The disk gives no fixed order. Sorted as paths, "10" comes before "2", but ties in FolderOf
  // fall alike each time.
  std::ranges::sort(folders);
  return folders;
}

std::string Whereabouts::AddressOfHome() const {
  // While he is away, the local config names the server he visits, so the one at home comes from
  // what Go noted.
  return IsAway() ? _now.AddressOfHome : ServerSettings::MeetingPlace();
}

void Whereabouts::Now::Fields(Engine::FieldList& f) {
  // These names stand in the file on the disk, which later starts read.
  f("server", Server);
  f("home", AddressOfHome);
}

}  // namespace Tovra
