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

Engine::Ptr<LabelIndex> ReadBuiltIn() {
  auto labels = Engine::MakePtr<LabelIndex>();
  Engine::Guarded("the built-in labels",
                  [&] { *labels = LabelIndex(ResourceDataManager::LoadText(Copies.Resource)); });
  return labels;
}

const LabelIndex& Labels() {
  if (CurrentLabels) return *CurrentLabels;
  if (!Copies.ReadStored(
          [](const std::string& text) { CurrentLabels = Engine::MakePtr<LabelIndex>(text); })) {
    CurrentLabels = ReadBuiltIn();
  }
  return *CurrentLabels;
}

}  // namespace

RecordSpan<LabelSetting> GetLabels() { return Labels().All(); }

RecordSpan<LabelSetting> FindLabels(std::string_view key) { return Labels().Find(key); }

void Put(Engine::Ptr<LabelIndex> labels) { CurrentLabels = std::move(labels); }

void PutBuiltIn() { CurrentLabels = ReadBuiltIn(); }

void Forget() { CurrentLabels = nullptr; }

}  // namespace Tovra::LabelStore
