/*
 * Explains how research points are earned, or what a locked skill still asks for. Open looks for a
 * skill with the request's key and otherwise takes the key as a section name, with the earning
 * section for an empty one. Both ways pass through ShowLabInfo, which fills the general texts,
 * shows the popup and slides the character in; for a skill, its own title, icon and requirement
 * are then put on top. The wording depends on whether the current tree belongs to an event.
 */
#include "game/UI/Popup/Skills/PopupSkillLabInfo.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/TweenKinds.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Rewards/SpareResearch.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupSkillLabInfo> RegisteredPopupSkillLabInfo;

// These names are compared with request keys and also select the section in the toggle, so a
// change here must be made there too.
constexpr std::string_view Earning = "Earn-Root";
constexpr std::string_view LockedSkill = "Locked-Skill";

std::string LabTitle(std::string_view section) {
  // Other sections keep the general title even during an event.
  return section == Earning && CurrentSkillTree::IsOfEvent()
             ? Lookup("popup-event-lab-title", "Research Lab")
             : Lookup("popup-research-lab-title", "Research Lab");
}

std::string HowToEarn() {
  // What one spare point is worth. An event's tree gets 0 without asking, so the text about having
  // researched everything is not used there.
  const int tokins = CurrentSkillTree::IsOfEvent() ? 0 : SpareResearch::InTokins(1, FirstLocationId);
  if (tokins > 0)
    return Strings::Format(Lookup("lab-complete",
                                  "You have researched everything! Crates and prizes now hold {0} tokins for "
                                  "each Research Point."),
                           {std::to_string(tokins)});
  return CurrentSkillTree::IsOfEvent()
             ? Lookup("event-lab-earn",
                      "Table milestones at this event bring Event Research Points. They only count here, and "
                      "what you research lasts as long as the event.")
             : Lookup(
                   "lab-earn",
                   "You find Research Points in crates and win them at events. What you research with them "
                   "is yours for good.");
}

// The country that a skill is about, while it is closed to the player.
Engine::Ptr<CountrySetting> ClosedCountryOf(const SkillTreeSetting& skill) {
  // The target is read as a country for profit skills alone. An empty result makes the caller list
  // the skill's requirements.
  if (skill.SkillType != SkillTreeSkills::Profit) return {};
  const auto& record = BaseComponent::gameState()->FindCountryState(skill.SkillTarget);
  // A country without a record counts as closed, like one whose record is still locked.
  if (record && record->IsUnlocked) return {};
  return GameSettingsManager::FindCountry(skill.SkillTarget);
}

}  // namespace

void PopupSkillLabInfo::Open(const ScreenRequest& request) {
  // Skills come first, so a section must not have the same name as a skill's key.
  if (const auto skill = GameSettingsManager::FindEventOrMainSkill(request.Key)) {
    ShowLabInfoSkill(*skill);
  } else {
    ShowLabInfo(request.Key.empty() ? Earning : request.Key);
  }
}

void PopupSkillLabInfo::ShowLabInfo(std::string_view section) {
  _titleLabel->SetText(LabTitle(section));
  _description->SetText(HowToEarn());
  Show();
  _infoToggle->Show(section);

  constexpr float Below = -450, Standing = -30;
  // Put back below on every showing, so that the slide starts anew: from -450 to -30, which is 420
  // units in a quarter of a second.
  _characterAppearRoot->transform().SetAnchoredPosition({0, Below});
  Engine::TweenAnchoredPosition(_characterAppearRoot, {0, Standing}, 0.25f).WithEase(Engine::Ease::OutSine);
}

void PopupSkillLabInfo::ShowLabInfoSkill(const SkillTreeSetting& skill) {
  // Has to come first, since it writes the general title that is replaced below.
  ShowLabInfo(LockedSkill);
  _unlockedIcon->SetSprite(AssetManager::FindSprite(skill.Icon));
  _titleLabel->SetText(Lookup(skill.Key + "-name", skill.Name));
  const auto country = ClosedCountryOf(skill);
  // A closed country takes the place of the other requirements, which are not listed beside it.
  _requiredDescription->SetText(
      country ? Strings::Format(Lookup("skill-unavailable",
                                       "This skill is not available yet! Unlock {0} before we can continue "
                                       "researching it."),
                                {country->NameWithArticle()})
              : RequirementsOf(skill));
}

void PopupSkillLabInfo::OnViewSkillsButton() {
  Hide();
  Screens::Show(CurrentSkillTree::IsOfEvent() ? "PopupEventSkillTree" : "PopupSkillTree");
}

void PopupSkillLabInfo::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("InfoToggle", _infoToggle);
  f("UnlockedIcon", _unlockedIcon);
  f("TitleLabel", _titleLabel);
  f("Description", _description);
  f("RequiredDescription", _requiredDescription);
  f("CharacterAppearRoot", _characterAppearRoot);
  f("OnViewSkillsButton", &PopupSkillLabInfo::OnViewSkillsButton);
}

std::string PopupSkillLabInfo::RequirementsOf(const SkillTreeSetting& skill) {
  std::string text;
  for (const auto& requirement : skill.GetDependencies()) {
    const std::string next = requirement->RequirementDescription();
    const bool isNeeded = requirement->RequirementOp == "AND";
    // Joined from left to right, each with its own operator; that of the first is not used, and
    // anything but "AND" reads as "or". The operators AND, OR, AND give "a or b and c". Whole
    // phrases are looked up, so a translation can order the parts its own way.
    text = text.empty() ? next
                        : Strings::Format(isNeeded ? Lookup("and-skill", "{0} and {1}")
                                                   : Lookup("or-skill", "{0} or {1}"),
                                          {text, next});
  }
  // Keeps "to unlock." from standing alone, and the next line needs a first letter to look at.
  if (text.empty()) return text;
  // Letters beyond ASCII stay as they are.
  if (text.front() >= 'a' && text.front() <= 'z') text.front() = static_cast<char>(text.front() - 'a' + 'A');
  return Strings::Format(Lookup("to-unlock", "{0} to unlock."), {text});
}

}  // namespace Tovra
