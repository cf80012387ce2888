/*
 * Serves label rows from one index in memory, filled at the first request from the stored copy or,
 * failing that, from the built-in text. New text, saved directly or downloaded, goes through Read,
 * which hands back a step that swaps the index and tells the game. Created and Destroyed empty the
 * index, so that the next request reads anew.
 */
#include "game/Managers/LabelDataLoadManager.h"

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Downloads/ContentAddresses.h"
#include "game/Downloads/DocumentCheck.h"
#include "game/Setting/Index/LabelIndex.h"
#include "game/Setting/ResourceDataManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LabelDataLoadManager> RegisteredLabelDataLoadManager;

const DocumentCopies Copies{
    .TextKey = "Labels", .ModifiedKey = "Labels_modified", .Resource = "Config/Labels"};

// Missing until somebody asks for a label.
Engine::Ptr<LabelIndex> Current;

// The empty index is made first, so that Labels has one to dereference even if the text yields
// none.
Engine::Ptr<LabelIndex> ReadBuiltIn() {
  auto labels = Engine::MakePtr<LabelIndex>();
  Engine::Guarded("the built-in labels",
                  [&] { *labels = LabelIndex(ResourceDataManager::LoadText(Copies.Resource)); });
  return labels;
}

const LabelIndex& Labels() {
  if (Current) return *Current;
  if (!Copies.ReadStored([](const std::string& text) { Current = Engine::MakePtr<LabelIndex>(text); })) {
    Current = ReadBuiltIn();
  }
  return *Current;
}

// The text is parsed in the capture, when Read is called and not when the step runs, so a bad text
// throws while the old index still stands.
DocumentCheck::Apply Read(std::string_view json) {
  return [labels = Engine::MakePtr<LabelIndex>(json)] {
    // Has to precede the event, whose listeners may ask for labels at once.
    Current = labels;
    GameEvents::Trigger_GameConfigReloaded();
  };
}

}  // namespace

RecordSpan<LabelSetting> LabelDataLoadManager::GetLabels() { return Labels().All(); }

RecordSpan<LabelSetting> LabelDataLoadManager::FindLabels(std::string_view key) { return Labels().Find(key); }

void LabelDataLoadManager::SaveLabels(std::string_view json, std::string_view lastModified) {
  // Comes before Store, so that a text that throws does not replace the stored copy.
  const DocumentCheck::Apply apply = Read(json);
  Copies.Store(std::string(json), lastModified);
  apply();
}

void LabelDataLoadManager::CheckForNewLabels() {
  if (!_download.IsRunning())
    _download = StartRoutine(DocumentCheck::Run(Copies, ContentAddresses::Labels(), true, Read));
}

// What was read outside the life of this game may stem from other preferences, or from none.
void LabelDataLoadManager::Created() { Current = nullptr; }

void LabelDataLoadManager::Destroyed() { Current = nullptr; }

}  // namespace Tovra
