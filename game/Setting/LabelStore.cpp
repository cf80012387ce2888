/*
 * Holds labels in two slots: the current ones, loaded on first use, and the built-in ones, held
 * only while KeepBuiltIn is on. FindLabels asks the kept labels first and the current ones only
 * for a key that the kept ones lack.
 */
#include "game/Setting/LabelStore.h"

#include "engine/Core/Guarded.h"
#include "game/Setting/Index/LabelIndex.h"
#include "game/Setting/ResourceDataManager.h"

namespace Tovra::LabelStore {

const DocumentCopies Copies{
    .TextKey = "Labels", .ModifiedKey = "Labels_modified", .Resource = "Config/Labels"};

namespace {

// Missing until somebody asks for a label.
Engine::Ptr<LabelIndex> CurrentLabels;
// Missing unless they are kept.
Engine::Ptr<LabelIndex> KeptLabels;

Engine::Ptr<LabelIndex> ReadBuiltIn() {
  // Made outside the guarded load, so the result is not null even if the load fails; Labels()
  // dereferences it unchecked.
  auto labels = Engine::MakePtr<LabelIndex>();
  Engine::Guarded("the built-in labels",
                  [&] { *labels = LabelIndex(ResourceDataManager::LoadText(Copies.Resource)); });
  return labels;
}

const LabelIndex& Labels() {
  if (CurrentLabels) return *CurrentLabels;
  if (!Copies.ReadStored(
          [](const std::string& text) { CurrentLabels = Engine::MakePtr<LabelIndex>(text); })) {
    // Labels that are already kept are shared here rather than parsed a second time.
    CurrentLabels = KeptLabels ? KeptLabels : ReadBuiltIn();
  }
  return *CurrentLabels;
}

}  // namespace

RecordSpan<LabelSetting> GetLabels() { return KeptLabels ? KeptLabels->All() : Labels().All(); }

RecordSpan<LabelSetting> FindLabels(std::string_view key) {
  if (KeptLabels) {
    if (const auto kept = KeptLabels->Find(key); !kept.empty()) return kept;
  }
  return Labels().Find(key);
}

void Put(Engine::Ptr<LabelIndex> labels) { CurrentLabels = std::move(labels); }

void KeepBuiltIn(bool areKept) { KeptLabels = areKept ? ReadBuiltIn() : nullptr; }

// The kept labels stay; only the current slot is emptied, and the next Labels() call fills it
// again.
void Forget() { CurrentLabels = nullptr; }

}  // namespace Tovra::LabelStore
