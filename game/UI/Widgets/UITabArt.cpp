/*
 * Answers which sprite and label colour a tab has in a given state, from one prefab that all
 * callers share. Both lookups go through SettingFor, which asks for the prefab at each call and
 * picks one of its two settings.
 */
#include "game/UI/Widgets/UITabArt.h"

#include "engine/Scene/Registration.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<UIArtSettingsPrefab> RegisteredUIArtSettingsPrefab;

const UITabStateSetting& SettingFor(UITabButton::States state) {
  // The prefab has to exist, because the result is dereferenced at once.
  const UIArtSettingsPrefab& art = *AssetManager::FindPrefab<UIArtSettingsPrefab>("UIArtSettings");
  return state == UITabButton::States::Inactive ? art.InactiveTabSetting : art.ActiveTabSetting;
}

}  // namespace

void UITabStateSetting::Fields(Engine::FieldList& f) {
  f("LabelColor", LabelColor);
  f("TabSprite", TabSprite);
}

void UIArtSettingsPrefab::Fields(Engine::FieldList& f) {
  f("ActiveTabSetting", ActiveTabSetting);
  f("InactiveTabSetting", InactiveTabSetting);
}

const Engine::Sprite* UITabArt::TabImageForState(UITabButton::States state) {
  return SettingFor(state).TabSprite;
}

Engine::Color UITabArt::LabelColorForState(UITabButton::States state) { return SettingFor(state).LabelColor; }

}  // namespace Tovra
