/*
 * Registers samples of prompts, shortfall offers and the card collection for the lab to open.
 * Constructing the array at the bottom adds its names and openers to the shared sample list;
 * nothing opens until an opener is called. An opener first brings the running game into the state
 * that its screen is to show and then opens it, with `isLong` choosing between ordinary and
 * extreme texts or amounts where it is used. Changes to the game are not undone here, so later
 * samples may meet them.
 */
#include "bench/samples/CardCollection.h"
#include "bench/samples/Furnishing.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Search.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Prompts/PopupEmail.h"
#include "game/UI/Popup/Prompts/PopupRateUs.h"
#include "game/UI/Popup/Shortfall.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using enum Shortfall::Currency;
using MarkedLanguage::MadeUp;

constexpr const char* LongTitle = "Bestätigung des außerordentlichen Kaufs";
// Besides its length, it brings a `<b>` that is never closed, a tag called `unknown`, a
// right-to-left word, Japanese characters and a `<size=` that breaks off at the end, so a label
// that shows it meets all of these at once.
constexpr const char* LongText =
    "Dein Spielstand konnte nicht <color=#b93a2b>gespeichert <b>werden</color>, weil auf diesem Gerät kein "
    "Speicherplatz mehr frei ist. <unknown>Schaffe bitte etwas Platz, damit dein Fortschritt nicht verloren "
    "geht. "
    "שלום 日本語 <size=";

// The opener runs long after this function has returned, so it captures by copy. Only the pointers
// are copied: the texts themselves must outlive the registration, as string literals do.
std::function<void(bool)> WithTexts(const char* screen, const char* title, const char* text) {
  return [=](bool isLong) {
    Screens::Show(screen,
                  {.Title = MadeUp(isLong ? LongTitle : title), .Text = MadeUp(isLong ? LongText : text)});
  };
}

std::function<void(bool)> Lacking(Shortfall::Currency currency, double little, double much) {
  return [=](bool isLong) {
    // With no tokins left, the 20 and the 2e9 of the tokin samples both exceed what the player
    // has.
    BaseComponent::gameState()->SetTokins(0);
    Shortfall::Offer(*PopupController::Instance(), currency, isLong ? much : little);
  };
}

// Names a country of its own for the offer, and creates its state if the game has none yet;
// Lacking leaves that argument at its default.
void LackAbroad(bool isLong) {
  Shortfall::Offer(*PopupController::Instance(), Cash, isLong ? 1e300 : 25'000, {},
                   BaseComponent::gameState()->FindOrCreateCountryState("2"));
}

void LackForTown(bool isLong) {
  Bench::BuildBusiness({.Rooms = 1, .Level = 25});
  Shortfall::OfferForPlace(*PopupController::Instance(), isLong ? 1e11 : 1e8, {},
                           BaseComponent::gameState()->FindCountryState("1"));
}

// Only the short form builds a business. The long form takes the game as it stands, including a
// business that an earlier sample has built in it.
void LeaveBusiness(bool isLong) {
  if (!isLong) Bench::BuildBusiness({.Rooms = 1, .Level = 25});
  Screens::Show("PopupQuitGame");
}

void AskToSkip(bool isLong) {
  // This boost is made here rather than taken from the game's state. Only the long form extends
  // its timer; the short one hands it over as constructed.
  const auto boost = Engine::MakePtr<ConsumableBoostState>("sample");
  if (isLong) boost->ExtendTimer(100'000);
  ConfirmPurchase::Ask(*PopupController::Instance(),
                       {.Gems = isLong ? 1'250'000 : 12,
                        .Title = isLong ? MadeUp(LongTitle) : "",
                        .Description = MadeUp(isLong ? LongText : "Spend 12 Gems to expand instantly?"),
                        .Icon = AssetManager::FindSprite("ui_icon_grow"),
                        .Boost = boost},
                       [] {});
}

void SignUp(bool isLong) {
  PopupEmail::Instance()->ShowEmail();
  // Filled in after the window is shown, so that showing it cannot replace the text. The long
  // address starts with an unclosed `<b>`, as if a player had typed markup.
  Engine::FindBelow<Engine::TextField>(PopupEmail::Instance()->Object())
      ->SetText(isLong ? "<b>a.very.long.address.of.a.very.keen.grower@the.greenest.of.all.farms.example"
                       : "");
}

// The part of a name before its first blank must be the class of the popup that the opener leaves
// visible. "PopupLazyPurchase cash" is looked up as PopupLazyPurchase after opening, and a miss is
// noted as a fault.
const ScreenSampleRegistration PromptSamples[] = {
    {"PopupGenericAlert", WithTexts("PopupGenericAlert", "", "Your reward has arrived.")},
    {"PopupGenericConfirm",
     WithTexts("PopupGenericConfirm", "Renovate", "Start over with twice the profit?")},
    {"PopupMessage", WithTexts("PopupMessage", "Saving failed", "This device has no room left.")},
    {"PopupLocationLoading",
     [](bool isLong) {
       Screens::Show("PopupLocationLoading",
                     {.Key = isLong ? "17" : "2", .Text = MadeUp(isLong ? LongTitle : "Mellow Beach")});
     }},
    {"PopupLocationLoading renovation",
     [](bool isLong) {
       Screens::Show(
           "PopupLocationLoading",
           {.Key = isLong ? "8" : "3", .Number = 1, .Text = MadeUp(isLong ? LongTitle : "Drizzle Harbor")});
     }},
    {"PopupLazyPurchase cash", Lacking(Cash, 25'000, 1e300)},
    {"PopupLazyPurchase abroad", LackAbroad},
    {"PopupLazyPurchase town", LackForTown},
    {"PopupLazyPurchase gems", Lacking(Gems, 500, 2e9)},
    {"PopupLazyPurchase tokins", Lacking(Tokins, 20, 2e9)},
    {"PopupConfirmPurchase", AskToSkip},
    {"PopupEmail", SignUp},
    {"PopupQuitGame", LeaveBusiness},
    {"PopupRateUs",
     [](bool isLong) {
       // Written into the loaded settings before the popup is shown, and it stays there for later
       // samples.
       GameConfigData::CurrentData()->Settings.Defaults->AndroidAppStoreUrl = "https://example.com";
       PopupRateUs::Instance()->Show();
       if (isLong) PopupRateUs::Instance()->OnYesClicked();
     }},
    {"PopupCloudSave",
     [](bool) {
       // The local save comes before the cloud save and the screen last, so that it opens after
       // both have been asked for.
       GameStateSaveManager::Instance()->Save();
       LocalCopies::FinishWriting();
       GameStateSaveManager::Instance()->SaveCloud();
       Screens::Show("PopupCloudSave");
     }},
    {"PopupSaveRefused",
     [](bool isLong) { Screens::Show("PopupSaveRefused", {.Key = isLong ? "shut-out" : "conflict"}); }},
    {"CardCollection",
     [](bool isLong) {
       // Made once and then reused, since both forms may be opened in the same game.
       if (!Bench::CardCollection::Instance()) Bench::CardCollection::Make();
       Screens::Show("CardCollection", {.Number = isLong ? 150.0 : 3.0});
     }},
};

}  // namespace
}  // namespace Tools::Lab
