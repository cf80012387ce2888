/*
 * Keeps the label store current: a forced download at start, or a text handed in by SaveLabels.
 * Both read the text through ReadLabels, and the store is emptied when the manager is created and
 * destroyed.
 */
#include "game/Managers/Documents/LabelDataLoadManager.h"

#include "engine/Scene/Registration.h"
#include "game/Downloads/ContentAddresses.h"
#include "game/Downloads/DocumentCheck.h"
#include "game/Setting/Index/LabelIndex.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LabelDataLoadManager> RegisteredLabelDataLoadManager;

// The index is built while the returned function is being made, so a bad text throws before the
// store is touched. Listeners are told last and thus find the new labels.
DocumentCheck::Apply ReadLabels(std::string_view json) {
  return [labels = Engine::MakePtr<LabelIndex>(json)] {
    LabelStore::Put(labels);
    GameEvents::Trigger_GameConfigReloaded();
  };
}

}  // namespace

void LabelDataLoadManager::SaveLabels(std::string_view json, std::string_view lastModified) {
  // Read first, since a text that throws here must not be stored.
  const DocumentCheck::Apply apply = ReadLabels(json);
  LabelStore::Copies.Store(std::string(json), lastModified);
  apply();
}

void LabelDataLoadManager::CheckForNewLabels() {
  if (!_download.IsRunning())
    _download =
        StartRoutine(DocumentCheck::Run(LabelStore::Copies, ContentAddresses::Labels(), true, ReadLabels));
}

// What was read outside the life of this game may stem from other preferences, or from none.
void LabelDataLoadManager::Created() { LabelStore::Forget(); }

void LabelDataLoadManager::Destroyed() { LabelStore::Forget(); }

}  // namespace Tovra
