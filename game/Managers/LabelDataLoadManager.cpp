#include "game/Managers/LabelDataLoadManager.h"

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Setting/Index/LabelIndex.h"
#include "game/Setting/ResourceDataManager.h"

namespace Tovra {
namespace {

using Engine::Preferences;

const Engine::ComponentRegistration<LabelDataLoadManager> Registered;

constexpr std::string_view LabelsKey = "Labels";
constexpr std::string_view ModifiedKey = "Labels_modified";

// Missing until somebody asks for a label.
Engine::Ptr<LabelIndex> Current;

// It is never stored in the preferences, where it would hide the labels of the game's next version.
Engine::Ptr<LabelIndex> ReadBuiltIn() {
  auto labels = Engine::MakePtr<LabelIndex>();
  Engine::Guarded("the built-in labels",
                  [&] { *labels = LabelIndex(ResourceDataManager::LoadText("Config/Labels")); });
  return labels;
}

const LabelIndex& Labels() {
  if (!Current && Preferences::Exists() && Preferences::Current().HasKey(LabelsKey)) {
    Engine::Guarded("the stored labels", [] {
      Current = Engine::MakePtr<LabelIndex>(Preferences::Current().GetString(LabelsKey));
    });
  }
  if (!Current) Current = ReadBuiltIn();
  return *Current;
}

}  // namespace

RecordSpan<LabelSetting> LabelDataLoadManager::GetLabels() { return Labels().All(); }

RecordSpan<LabelSetting> LabelDataLoadManager::FindLabels(std::string_view key) { return Labels().Find(key); }

void LabelDataLoadManager::SaveLabels(std::string_view json, std::string_view lastModified) {
  auto labels = Engine::MakePtr<LabelIndex>(json);
  Preferences::Current().SetString(LabelsKey, std::string(json));
  if (!lastModified.empty()) Preferences::Current().SetString(ModifiedKey, std::string(lastModified));
  Current = std::move(labels);
  GameEvents::Trigger_GameConfigReloaded();
}

// What was read outside the life of this game may stem from other preferences, or from none.
void LabelDataLoadManager::Created() { Current = nullptr; }

void LabelDataLoadManager::Destroyed() { Current = nullptr; }

}  // namespace Tovra
