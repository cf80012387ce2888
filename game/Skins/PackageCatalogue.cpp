/*
 * Finds packages of the content server, keeps them on the device, and makes scene objects and
 * sprites from them. Find resolves a key through the index, and Instantiate starts Make, which
 * obtains the package from the device or else the server, opens it and builds its layout. Reading
 * and checking run as jobs on workers, while the index, the flags and the mounts are changed in
 * the routines themselves. Each mount counts its users: Release takes one off and closes the
 * package at zero, while users added by LoadSprite stay until Destroyed.
 */
#include "game/Skins/PackageCatalogue.h"

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Network/Network.h"
#include "engine/Routines/Workers.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "game/Downloads/ContentAddresses.h"
#include "game/Online/ServerPresence.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/Skins/PackageCheck.h"

namespace Tovra {
namespace {

using Engine::PackageIndex;
using Engine::Resources;
using std::filesystem::path;

const Engine::ComponentRegistration<PackageCatalogue> RegisteredPackageCatalogue;

constexpr double IndexSeconds = 6;
constexpr double PackageSeconds = 15;
constexpr double SecondsBetweenAttempts = 30;

path Cached(std::string_view fileName) {
  return Engine::DataFolder::Current().PathOf(PackageCatalogue::CacheFolder) / fileName;
}

// The three below run on workers. A device that cannot keep a file downloads it again.
void Keep(const path& file, std::string_view bytes) {
  Engine::Guarded("keeping a download", [&] {
    std::filesystem::create_directories(file.parent_path());
    Engine::Files::Write(file, bytes);
  });
}

// Reads the downloaded text if there is one, else the file on the device. The result is empty when
// there is neither, or when the source cannot be read.
std::optional<PackageIndex> TakeIndex(const path& file, const std::optional<std::string>& downloaded) {
  std::optional<PackageIndex> index;
  if (!downloaded && !std::filesystem::exists(file)) return index;
  Engine::Guarded("the catalogue of packages",
                  [&] { index = PackageIndex::Read(downloaded ? *downloaded : Engine::Files::Read(file)); });
  // Nothing is written or deleted before a downloaded index has been read. A broken answer
  // therefore leaves the kept index and its packages as they were.
  if (!index || !downloaded) return index;

  Keep(file, *downloaded);
  for (const path& kept : Engine::Files::List(file.parent_path())) {
    const auto isIt = [&](const auto& package) { return kept.filename() == package.FileName(); };
    std::error_code ignored;
    // Drops packages that the new index no longer lists. Files with another extension stay, and
    // the error code keeps a file that cannot be removed from throwing.
    if (kept.extension() == ".pack" && std::ranges::none_of(index->Packages, isIt)) remove(kept, ignored);
  }
  return index;
}

std::optional<Resources> TakePackage(const PackageIndex::Package& package,
                                     const std::optional<std::string>& downloaded) {
  const path file = Cached(package.FileName());
  std::optional<Resources> files;
  if (!downloaded && !std::filesystem::exists(file)) return files;
  Engine::Guarded("the package " + package.FileName(), [&] {
    // A kept file passes the same check as a downloaded one. If it has gone bad, the result is
    // empty and Obtain can turn to the server.
    files = PackageCheck::Unpack(package, downloaded ? *downloaded : Engine::Files::Read(file));
  });
  // Kept only after the check, so that rejected bytes never reach the cache.
  if (files && downloaded) Keep(file, *downloaded);
  return files;
}

}  // namespace

Engine::Routine<std::optional<std::string>> PackageCatalogue::Download(std::string fileName, double seconds) {
  const Engine::HttpRequest request{
      .Url = ContentAddresses::Asset(fileName), .Timeout = seconds, .MostBytes = PackageCheck::MostBytes};
  if (ServerPresence::IsGoneFrom(request.Url)) co_return std::nullopt;
  Engine::HttpResponse response = co_await Engine::Network::Fetch(request);
  std::optional<std::string> body;
  if (response.IsOk()) body = std::move(response.Body);
  if (!body)
    Quelmar::Dev::Log("No " + fileName + ": " + std::to_string(response.Status) + " " + response.Reason);
  // A server that keeps the player waiting is left alone for a while, or every stand-in would add its wait.
  if (response.Failure == Engine::HttpFailure::TimedOut) _isIndexFresh = false;
  // Counted from the end of each request, also a successful one or one for a package. If it ends
  // at second 100, RequireIndex asks nothing before second 130. Package downloads do not wait for
  // this themselves.
  _nextAttempt = Engine::Clock::Current().RealTime() + SecondsBetweenAttempts;
  co_return body;
}

Engine::Routine<std::optional<AssetCatalogue::Entry>> PackageCatalogue::Find(std::string key,
                                                                             std::string label) {
  std::optional<Entry> entry;
  // What the server did not have may have come since.
  for (const bool isAskedAgain : {false, true}) {
    // The first pass asks only when the index is not fresh. The second, needed when nothing was
    // found, asks even then, though RequireIndex still holds to the pause between attempts.
    if (!entry) co_await RequireIndex(isAskedAgain);
    // The first package that carries both wins, and an empty label asks for the key alone.
    for (const Package& package : _index.Packages) {
      if (!entry && package.Carries(key) && (label.empty() || package.Carries(label)))
        entry = Entry{key, label, package.FileName()};
    }
  }
  // An entry without a package makes Instantiate hand over to AssetCatalogue, so a country's skin
  // is always found.
  if (!entry && label == CountrySkinManager::COUNTRY_SKIN_LABEL) entry = Entry{key, label};
  co_return entry;
}

Engine::Ptr<AssetCatalogue::Instantiation> PackageCatalogue::Instantiate(const Entry& entry,
                                                                         Engine::SceneObject& parent) {
  if (entry.Package.empty()) return AssetCatalogue::Instantiate(entry, parent);
  auto made = Engine::MakePtr<Instantiation>();
  const auto package = std::ranges::find(_index.Packages, entry.Package, &Package::FileName);
  // The index may have been replaced since Find. If the package is gone from it, the caller gets
  // an instantiation that is already done and has no result.
  made->IsDone = package == _index.Packages.end();
  if (made->IsDone) return made;
  // Stays unset for a package on the device, where there is normally nothing to download.
  if (!std::filesystem::exists(Cached(entry.Package))) made->DownloadSizeBytes = package->Size;
  StartRoutine(Make(*package, entry, parent, made));
  return made;
}

void PackageCatalogue::Release(Instantiation& instantiation) {
  AssetCatalogue::Release(instantiation);
  // Taking the name out means that a second Release of the same instantiation finds no mount and
  // cannot count a user off twice.
  const auto mount = _mounts.find(std::exchange(instantiation.Package, {}));
  // The key is copied because Close erases the map entry that owns it.
  if (mount != _mounts.end() && --mount->second.Users == 0) Close(std::string(mount->first));
}

Engine::Routine<const Engine::Sprite*> PackageCatalogue::LoadSprite(std::string name) {
  auto finding = Find(name, std::string(PictureLabel));
  const std::optional<Entry> entry = co_await finding;
  if (!entry) co_return nullptr;
  // A copy, since _index may be replaced while the package is awaited.
  const Package package = *std::ranges::find(_index.Packages, entry->Package, &Package::FileName);
  // Nobody watches the progress of a sprite, so Obtain gets an instantiation of its own to report
  // to.
  auto obtaining = Obtain(package, Engine::MakePtr<Instantiation>());
  const std::optional<Resources> files = co_await obtaining;
  if (!files) co_return nullptr;

  // Its layouts, should it have any, stay outside.
  if (_mounts[package.FileName()].Users++ == 0)
    Engine::SpriteLibrary::Current().Mount(package.FileName(), *files);
  co_await Engine::Until([] { return Engine::SpriteLibrary::Current().IsReady(); });
  co_return Engine::SpriteLibrary::Current().Find(name);
}

Engine::Routine<bool> PackageCatalogue::DownloadDependencies(std::string key) {
  // Each map comes when its country is first seen: the boot does not wait for all of them.
  if (key == CountrySkinManager::COUNTRY_SKIN_LABEL) co_return true;
  co_await RequireIndex();
  // Copied for the same reason as in LoadSprite: the loop below waits between packages.
  std::vector<Package> packages = _index.Packages;
  std::erase_if(packages, [&](const Package& package) { return !package.Carries(key); });
  for (const Package& package : packages) {
    // The point is to have the file on the device. The unpacked resources are dropped and nothing
    // is mounted.
    auto obtaining = Obtain(package, Engine::MakePtr<Instantiation>());
    const std::optional<Resources> files = co_await obtaining;
    if (!files) co_return false;
  }
  // A key that no package carries counts as a failure.
  co_return !packages.empty();
}

// Close erases its entry, so this ends with an empty map, whatever the user counts were.
void PackageCatalogue::Destroyed() {
  while (!_mounts.empty()) Close(std::string(_mounts.begin()->first));
}

Engine::Routine<> PackageCatalogue::RequireIndex(bool isAskedAgain) {
  // One asker at a time. Those who waited here then meet the fresh index or the new _nextAttempt
  // on the next line, and so do not repeat the request.
  co_await Engine::Until([this] { return !_isAsking; });
  if ((_isIndexFresh && !isAskedAgain) || Engine::Clock::Current().RealTime() < _nextAttempt) co_return;

  _isAsking = true;
  // Also when the asker's routine is stopped.
  const std::unique_ptr<PackageCatalogue, void (*)(PackageCatalogue*)> asking(this, [](PackageCatalogue*) {
    // Goes through Instance, as the catalogue itself may be gone by the time a stopped routine is
    // cleaned up.
    if (Instance()) Instance()->_isAsking = false;
  });
  auto download = Download(std::string(PackageIndex::FileName), IndexSeconds);
  const std::optional<std::string> text = co_await download;
  // A failed renewal leaves a fresh index in use. After a timeout, Download has cleared the flag,
  // so the kept file is read below instead.
  if (!text && _isIndexFresh) co_return;
  Engine::Job reading([file = Cached(PackageIndex::FileName), text] {
    // A readable download gives a fresh index. Otherwise the kept one is used but not called
    // fresh, and if that fails too, the index is empty.
    std::optional<PackageIndex> index = text ? TakeIndex(file, text) : std::nullopt;
    const bool isFresh = index.has_value();
    return std::pair(isFresh, (isFresh ? index : TakeIndex(file, std::nullopt)).value_or(PackageIndex()));
  });
  auto read = co_await reading.Result();
  std::tie(_isIndexFresh, _index) = std::move(read);
}

Engine::Routine<std::optional<Resources>> PackageCatalogue::Obtain(Package package,
                                                                   Engine::Ptr<Instantiation> progress) {
  Engine::Job fromDevice([package] { return TakePackage(package, std::nullopt); });
  std::optional<Resources> files = co_await fromDevice.Result();
  // Without a fresh index the server is not asked, and the result stays empty.
  if (files || !_isIndexFresh) co_return files;

  // The progress moves in steps: 0.2 before the download, 0.8 after it, and 1 once Make has built
  // the object.
  progress->PercentComplete = 0.2f;
  auto download = Download(package.FileName(), PackageSeconds);
  std::optional<std::string> bytes = co_await download;
  if (!bytes) co_return files;
  progress->PercentComplete = 0.8f;
  Engine::Job fromServer([package, bytes = std::move(bytes)] { return TakePackage(package, bytes); });
  files = co_await fromServer.Result();
  co_return files;
}

Engine::Routine<> PackageCatalogue::Make(Package package, Entry entry,
                                         Engine::Ref<Engine::SceneObject> parent,
                                         Engine::Ptr<Instantiation> made) {
  // However this ends, nobody is left waiting.
  const std::unique_ptr<Instantiation, void (*)(Instantiation*)> ending(
      &*made, [](Instantiation* ended) { ended->IsDone = true; });
  auto obtaining = Obtain(package, made);
  const std::optional<Resources> files = co_await obtaining;
  // The parent may have been destroyed during the wait, so it is tested after each one.
  if (!parent) co_return;
  if (!files) {
    // Nobody has to stay at home for want of a map.
    if (entry.Label == CountrySkinManager::COUNTRY_SKIN_LABEL) made->Result = MakeBuiltIn(entry, *parent);
    co_return;
  }

  // Recorded before Open counts the user, so that Release can take it off even if a later step
  // returns or throws without a result.
  made->Package = package.FileName();
  Open(made->Package, *files);
  // The catalogue could name a screen of the game.
  if (std::ranges::count(_mounts[made->Package].Layouts, package.Layout) == 0)
    throw std::runtime_error(made->Package + " has no layout " + package.Layout.substr(0, 40));
  co_await Engine::Until([] { return Engine::SpriteLibrary::Current().IsReady(); });
  if (!parent) co_return;
  made->Result = Engine::Layouts::Instantiate(package.Layout, *parent);
  made->Result->SetName(entry.Key);
  made->PercentComplete = 1;
}

void PackageCatalogue::Open(const std::string& fileName, const Resources& files) {
  constexpr std::string_view Folder = "layouts/";
  // Creates the mount with no users on first use. References into a map stay valid while other
  // entries come and go.
  Mount& mount = _mounts[fileName];
  if (mount.Users++ == 0) Engine::SpriteLibrary::Current().Mount(fileName, files);
  // Only its pictures may have been used so far.
  if (!mount.Layouts.empty()) return;
  for (const std::string& file : files.List(PackageCheck::OwnLayouts)) {
    // "layouts/Packages/Coast.xml" becomes "Packages/Coast", the name under which layouts are
    // defined.
    const std::string layout = path(file.substr(Folder.size())).replace_extension().string();
    // The server may have a newer package for what is still there from the one before.
    for (auto& [name, other] : _mounts) {
      // Striking the name off the older mount also matters later: when that one closes, it must
      // not forget the layout that this package now defines.
      if (std::erase(other.Layouts, layout) > 0) Engine::Layouts::Current().Forget(layout);
    }
    Engine::Layouts::Current().Define(layout, files.Read(file));
    mount.Layouts.push_back(layout);
  }
}

void PackageCatalogue::Close(const std::string& fileName) {
  // Only layouts still listed here are forgotten. Those that a newer package took over were struck
  // off by Open.
  for (const std::string& layout : _mounts[fileName].Layouts) Engine::Layouts::Current().Forget(layout);
  Engine::SpriteLibrary::Current().Unmount(fileName);
  _mounts.erase(fileName);
}

}  // namespace Tovra
