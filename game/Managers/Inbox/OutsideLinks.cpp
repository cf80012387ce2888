/*
 * Passes links from other processes to the game by way of files. Leave checks a link and writes it
 * to a file of its own in a folder. Once the boot has ended, Watch looks into each folder every
 * second, reads one file on a worker, hands its text to LinkActionManager, waits until the save is
 * on the disk and only then removes the file.
 */
#include "game/Managers/Inbox/OutsideLinks.h"

#include <set>
#include <stdexcept>

#include "engine/Core/Guid.h"
#include "engine/Routines/Workers.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Online/Whereabouts.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<OutsideLinks> RegisteredOutsideLinks;

constexpr std::string_view FolderName = "Links";
constexpr std::string_view Scheme = "tovra:";
constexpr const char* Ending = ".link";
constexpr double SecondsBetweenLooks = 1;

struct LeftLink {
  std::filesystem::path File;
  std::string Text;
};

// Empty where there is none.
LeftLink ReadFirst(const std::filesystem::path& folder) {
  for (const auto& file : Engine::Files::List(folder)) {
    // One that is still being written has another name.
    if (file.extension() != Ending) continue;
    // A file that is too large is read as empty text, which selects nothing, and is then removed
    // like any other, so it cannot block those behind it.
    return {file, file_size(file) <= OutsideLinks::MostLinkBytes ? Engine::Files::Read(file) : std::string()};
  }
  return {};
}

// Whoever was killed before the file was gone has had it.
bool HandOver(const LeftLink& link) {
  std::string& last = BaseNonComponent::gameState()->Account->Inbox->LastOutsideLink;
  const std::string name = link.File.filename();
  if (name.empty() || last == name) return false;
  LinkActionManager::Instance()->ProcessUrl(link.Text, LinkActionManager::DynamicLink);
  // Set before the save that follows, so that the link and the name of its file reach the disk
  // together.
  last = name;
  return true;
}

}  // namespace

void OutsideLinks::Leave(const std::filesystem::path& dataFolder, std::string_view link) {
  if (!link.starts_with(Scheme))
    throw std::invalid_argument("a link of this game begins with " + std::string(Scheme));
  if (link.size() > MostLinkBytes)
    throw std::invalid_argument("the link has more than " + std::to_string(MostLinkBytes) + " letters");
  const std::filesystem::path folder = dataFolder / FolderName;
  create_directories(folder);
  Engine::Files::Write(folder / (Engine::NewGuid() + Ending), link);
}

void OutsideLinks::OnBootupCompleted() {
  // A set, because both may be the same folder, which would otherwise be watched twice.
  for (const auto& place : std::set{Whereabouts::Home(), Engine::DataFolder::Current().Path()})
    StartRoutine(Watch(place / FolderName));
}

Engine::Routine<> OutsideLinks::Watch(std::filesystem::path folder) {
  while (true) {
    co_await Engine::RealSeconds(SecondsBetweenLooks);
    // Asked without a worker, since there is hardly ever one.
    std::error_code unknown;
    // With the error code a missing folder throws nothing; it counts as having no links.
    if (is_empty(folder, unknown) || unknown) continue;
    Engine::Job reading([folder] { return ReadFirst(folder); });
    const LeftLink link = co_await reading.Result();
    // Whoever is killed between the save and the removal finds the file again, and the saved name
    // then keeps it from being handed over twice.
    if (HandOver(link)) co_await LinkActionManager::Keep();
    std::filesystem::remove(link.File, unknown);
  }
}

}  // namespace Tovra
