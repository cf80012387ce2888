/*
 * Shows the settings with a consent choice, the privacy agreement and a partner's offer. The first
 * two write addresses into the shared default settings before their popup opens, and the consent
 * sample also fills the local config for that moment. The offer is built here in full, with a
 * drawn logo in the short form and long German texts without a logo in the other.
 */
#include "bench/samples/ScriptedConsent.h"
#include "engine/Application/Application.h"
#include "engine/Graphics/Picture.h"
#include "game/LocalConfig.h"
#include "game/Managers/MegaRewards/MegaRewardContent.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/UI/Popup/MegaRewards/PopupMegaRewards.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/FileHelper.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

// What comes before a video, and what partners offer.
namespace Tools::Lab {
namespace {

using namespace Tovra;

// Where the law asks for it, the settings have a button for it, and where partners are named, a switch.
void ShowConsent(bool) {
  // Needs its name: an unnamed object would be gone at the end of this line, before the popup
  // opens. This one lasts until the function returns.
  const ::Bench::ScriptedConsent region(ConsentService::Status::Obtained);
  GameConfigData::CurrentData()->Settings.Defaults->PrivacyPolicyUrl = "https://example.com";
  const auto load = [](std::string_view lines) {
    FileHelper::WriteAllText(LocalConfig::liveConfigLocalPath, lines);
    LocalConfig::Instance()->Load(Engine::Application::Current().resources(), false);
  };
  // Loaded before Show, so that the popup opens with a partner named, and emptied after it, so
  // that later samples do not inherit the partner.
  load("reportsUrl=https://example.com");
  Screens::Show("PopupSettings");
  load("");
}

void ShowPrivacy(bool) {
  DefaultSettings& defaults = *GameConfigData::CurrentData()->Settings.Defaults;
  defaults.PrivacyPolicyUrl = defaults.TermsOfServiceUrl = "https://example.com";
  Screens::Show("PopupPrivacyAgreement");
}

// A disc, as a shop's sign might be.
std::shared_ptr<const WebPicture> SampleLogo() {
  constexpr int Side = 300;
  Engine::Picture logo({Side, Side});
  for (int y = 0; y < Side; y++) {
    for (int x = 0; x < Side; x++) {
      // The square of the distance, which needs no root and stays a whole number. The limits are
      // squares too: 22,500 is a radius of 150 and 10,000 one of 100, so a light disc has a darker
      // ring 50 pixels wide. The corner at 0, 0 gives 45,000 and is left as the picture was
      // created.
      const int fromCentre = (x - Side / 2) * (x - Side / 2) + (y - Side / 2) * (y - Side / 2);
      if (fromCentre < Side * Side / 4)
        logo.At(x, y) = fromCentre < Side * Side / 9 ? Engine::ColorBytes{255, 247, 230, 255}
                                                     : Engine::ColorBytes{243, 169, 60, 255};
    }
  }
  return std::make_shared<const WebPicture>(logo.ToPng(), logo.Size());
}

void ShowMegaReward(bool isLong) {
  MegaRewardContent content{.Title = "Two pizzas for one",
                            .Description = "Show this at any Slice & Co. until Sunday.",
                            .Disclaimer = "For adults. One per person.",
                            .ButtonText = "Get the code",
                            .ButtonUrl = "https://example.com",
                            .LogoBackgroundColor = Engine::Color::FromRgb(0x1f6a60),
                            .Logo = SampleLogo()};
  if (isLong) {
    content.Title = "Außergewöhnlich günstige Gartenbaubedarfsartikel für Großabnehmer";
    content.Description =
        "Wer bis zum Ende des Monats bestellt, bekommt auf alle Gießkannen, Blumentöpfe und Gewächshäuser "
        "einen "
        "Nachlass von zwanzig Prozent, und die Lieferung bis vor die Haustür ist im Preis enthalten.";
    content.Disclaimer =
        "Nur für Erwachsene. Ein Gutschein je Haushalt, nicht mit anderen Angeboten verbindbar, keine "
        "Barauszahlung. Es gelten die allgemeinen Geschäftsbedingungen des Anbieters.";
    content.ButtonText = "Gutschein jetzt anfordern";
    // Covers the layout without a picture as well.
    content.Logo = nullptr;
  }
  // Goes over pointers, so that the texts are changed in place, and comes after the long texts
  // have been put in, so that either form is marked. The button's address is left out, as it is
  // not a text to be read.
  for (std::string* text : {&content.Title, &content.Description, &content.Disclaimer, &content.ButtonText})
    *text = MarkedLanguage::MadeUp(*text);
  // The content is moved into a shared constant object that can outlive this function, so the
  // local one must not be used afterwards.
  PopupMegaRewards::Instance()->Show(EMegaRewardTriggerTypes::FreeCrate,
                                     std::make_shared<const MegaRewardContent>(std::move(content)));
}

const ScreenSampleRegistration VideoSamples[] = {{"PopupSettings consent", ShowConsent, "videos"},
                                                 {"PopupPrivacyAgreement", ShowPrivacy, "videos"},
                                                 {"PopupMegaRewards", ShowMegaReward, "videos"}};

}  // namespace
}  // namespace Tools::Lab
