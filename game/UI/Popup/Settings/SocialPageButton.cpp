/*
 * Runs the buttons that lead to the game's social pages and pays gems for a first visit. A table
 * ties each page's name to its configuration flags, its address and its saved visit mark, so
 * Refresh and OnClicked need no code per page, apart from how Discord is opened. Both ask PaysNow,
 * which keeps the gem badge in step with what a click really pays.
 */
#include "game/UI/Popup/Settings/SocialPageButton.h"

#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/DiscordManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Doobers/DooberController.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<SocialPageButton> RegisteredSocialPageButton;

constexpr int GemIcons = 15;

// Holds pointers to members, not values, so the table can be constant while the settings and the
// save are read afresh at each use.
struct SocialPage {
  std::string_view Name;
  // Null for one that is shown wherever there is such a page.
  bool DefaultSettings::*IsShown;
  bool DefaultSettings::*PaysGems;
  bool SavedGuidance::*WasVisited;
  std::string DefaultSettings::*Address;
};

constexpr SocialPage SocialPages[] = {
    {"Discord", &DefaultSettings::ShowDiscordSocial, &DefaultSettings::ShowDiscordSocialReward,
     &SavedGuidance::HasClickedDiscordSocial, &DefaultSettings::DiscordServerUrl},
    {"Facebook", &DefaultSettings::ShowFBSocial, &DefaultSettings::ShowFBSocialReward,
     &SavedGuidance::HasClickedFbSocial, &DefaultSettings::FacebookPageUrl},
    {"Twitter", &DefaultSettings::ShowTwSocial, &DefaultSettings::ShowTwSocialReward,
     &SavedGuidance::HasClickedTwSocial, &DefaultSettings::TwitterPageUrl},
    {"Instagram", &DefaultSettings::ShowIgSocial, &DefaultSettings::ShowIgSocialReward,
     &SavedGuidance::HasClickedIgSocial, &DefaultSettings::InstagramPageUrl},
    {"Reddit", nullptr, &DefaultSettings::ShowRedditSocialReward, &SavedGuidance::HasClickedReSocial,
     &DefaultSettings::RedditPageUrl}};

// The name must match exactly, case included. A button with an empty or unknown page throws on its
// first Refresh or click.
const SocialPage& Find(std::string_view name) {
  const auto* found = std::ranges::find(SocialPages, name, &SocialPage::Name);
  if (found == std::end(SocialPages)) throw std::invalid_argument("there is no page " + std::string(name));
  return *found;
}

bool PaysNow(const SocialPage& page) {
  return BaseComponent::defaultSettings().*page.PaysGems &&
         !((*BaseComponent::gameState()->Guidance).*page.WasVisited);
}

}  // namespace

void SocialPageButton::Refresh() {
  const SocialPage& page = Find(Page);
  SocialGemRoot->SetActive(PaysNow(page));
  SocialReward->SetText("+" + std::to_string(defaultSettings().SocialClickReward));
  // The null test has to come first, because Reddit has no such flag and a null member pointer
  // must not be followed.
  const bool isShown = !page.IsShown || defaultSettings().*page.IsShown;
  Object().SetActive(isShown && !(defaultSettings().*page.Address).empty());
}

void SocialPageButton::OnClicked() {
  const SocialPage& page = Find(Page);
  // Decided before the visit is marked, or no visit would ever pay. The mark is set even when
  // nothing is paid, so a reward that is switched on later does not pay for a page already
  // visited.
  const bool pays = PaysNow(page);
  (*gameState()->Guidance).*page.WasVisited = true;
  if (pays) {
    const int gems = defaultSettings().SocialClickReward;
    gameState()->AddGems(gems, false, "First Time " + Page + " Social Click");
    DooberController::Instance()->DropGems(gems, GemIcons, {});
  }
  if (page.Address == &DefaultSettings::DiscordServerUrl) {
    DiscordManager::OpenDiscordServer();
  } else {
    Engine::Platform::Current().device().OpenWebAddress(defaultSettings().*page.Address);
  }
  // Takes the gem badge away now that the visit is marked.
  Refresh();
}

void SocialPageButton::Fields(Engine::FieldList& f) {
  f("page", Page);
  f("SocialGemRoot", SocialGemRoot);
  f("SocialReward", SocialReward);
  f("OnClicked", &SocialPageButton::OnClicked);
}

}  // namespace Tovra
