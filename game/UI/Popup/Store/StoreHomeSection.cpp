/*
 * Greets the player with a random line whenever the store's entrance is about to be shown. It has
 * no goods, so it builds on StoreSectionController directly and not on the shelves of
 * StoreGoodsSection.
 */
#include "engine/Core/Random.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Language.h"
#include "game/UI/Popup/Store/StoreSectionController.h"

namespace Tovra {
namespace {

using Language::Text;

constexpr Text Greetings[] = {Text{"store-greeting-1", "Come in, come in! Looking costs nothing."},
                              Text{"store-greeting-2", "One crate is always on the house, dear."},
                              Text{"store-greeting-3", "I dusted the shelves. And the diamonds."},
                              Text{"store-greeting-4", "No need to buy. But do admire the bathtub."},
                              Text{"store-greeting-5", "Take your time. The kettle is on."}};

// The entrance, where Mabel greets whoever comes in.
class StoreHomeSection final : public StoreSectionController {
 public:
  void Fields(Engine::FieldList& f) {
    // The base call binds the fields that every section shares, which this method would otherwise
    // leave out.
    StoreSectionController::Fields(f);
    f("GreetingLabel", _greetingLabel);
  }

 private:
  void OnBeforeShow() override {
    // The bound follows the size of the array, so a new greeting joins the draw without a change
    // here. The same one may come up twice in a row.
    _greetingLabel->SetText(Language::Lookup(Greetings[Engine::Random::Range(0, std::ssize(Greetings))]));
  }

  Engine::Ref<Engine::Label> _greetingLabel;
};

const Engine::ComponentRegistration<StoreHomeSection> RegisteredStoreHomeSection;

}  // namespace
}  // namespace Tovra
