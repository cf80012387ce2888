/*
 * Acts as the game's purchase provider, with play money in place of a real store. Buy keeps the
 * caller's answer and shows the popup; PayClicked has PlayMoney write the payment, and Report
 * gives the result back. The stored answer also serves as the lock: while it is owed, no other
 * purchase can begin. The mishap setting makes payments fail or answers come late, twice or not at
 * all, so that the callers' handling can be tried out.
 */
#include "game/UI/Popup/Purchase/PopupPayment.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Store/PlayMoney.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/IAPInfoSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPayment> RegisteredPopupPayment;

std::string DollarText(double dollars) { return "$" + Engine::FixedText(dollars, 2); }

}  // namespace

std::string PopupPayment::PriceText(std::string_view, double dollars) const { return DollarText(dollars); }

void PopupPayment::Buy(std::string_view productId, double dollars, std::function<void(Answer)> answer) {
  // A second purchase fails at once and leaves the first untouched, also when the popup has closed
  // but its payment is still being written.
  if (_answer || !PlayMoney::Instance()) return answer(Answer::Failed);
  _productId = productId;
  _dollars = dollars;
  _answer = std::move(answer);
  Show();
}

// Pays without asking or showing anything. It does nothing if the money falls short or an order
// for the product is still open, so the same product is not charged twice.
void PopupPayment::Renew(std::string_view productId, double dollars) {
  const auto purse = PlayMoney::Instance();
  if (purse && purse->Covers(dollars) && !purse->HasOrderFor(productId)) purse->Pay(productId, dollars, {});
}

std::vector<PurchaseOrder> PopupPayment::OpenOrders() const {
  const auto purse = PlayMoney::Instance();
  // Hides the orders for as long as this mishap is set, to match Report, which then keeps the
  // answer back.
  if (!purse || mishap == Mishap::AnswersAfterRestart) return {};
  return purse->OpenOrders();
}

void PopupPayment::Confirm(std::string_view orderId) { PlayMoney::Instance()->Close(orderId, false); }

void PopupPayment::PayBack(std::string_view orderId) { PlayMoney::Instance()->Close(orderId, true); }

void PopupPayment::Created() {
  Popup::Created();
  // From here on, code that asks for the purchase provider gets this popup.
  Service<PurchaseProvider>::Register({*this, *this});
}

void PopupPayment::OnBeforeShow() {
  const auto product = ProductLookups::FindIAPSetting(_productId);
  _name->SetText(NameOfProduct());
  // A product missing from the settings has no icon and goes by its id, but can still be paid for.
  _icon->SetSprite(product ? ProductGoods::IconOf(*product) : nullptr);
  _price->SetText(DollarText(_dollars));
  _isPaying = false;
  KeepFresh([this] { Refresh(); }, {[] { return PlayMoney::Instance()->Dollars(); }});
}

void PopupPayment::OnHide() {
  // What is being written is answered once it is.
  if (!_isPaying) Report(Answer::Declined);
}

void PopupPayment::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("LateSeconds", LateSeconds);
  f("Name", _name);
  f("Price", _price);
  f("Before", _before);
  f("After", _after);
  f("Shortage", _shortage);
  f("Icon", _icon);
  f("PayButton", _payButton);
  f("CancelButton", _cancelButton);
  f("AfterRow", _afterRow);
  f("Waiting", _waiting);
  f("PayClicked", &PopupPayment::PayClicked);
}

void PopupPayment::PayClicked() {
  // Stops a second tap from paying twice, and a tap after the answer has been given.
  if (_isPaying || !_answer) return;
  // With the end of a sale it may bring less than it said, and then needs another tap.
  if (const std::string name = NameOfProduct(); name != _name->Text()) return _name->SetText(name);
  // These two end before any money is taken. Report empties the answer, so the one that OnHide
  // makes next has no effect.
  if (mishap == Mishap::Declines || mishap == Mishap::Fails) {
    Report(mishap == Mishap::Fails ? Answer::Failed : Answer::Declined);
    return Hide();
  }
  _isPaying = true;
  // Swaps both buttons for the sign of waiting, as the payment can no longer be called off.
  Refresh();
  PlayMoney::Instance()->Pay(_productId, _dollars, [self = Engine::Ref<PopupPayment>(this)](bool isOnDisk) {
    // The popup may be gone by the time the payment is written.
    if (!self) return;
    self->_isPaying = false;
    self->Report(isOnDisk ? Answer::Paid : Answer::Failed);
    // It may have been closed in the meantime, and the answer was still owed until now.
    if (self->IsVisible()) self->Hide();
  });
}

std::string PopupPayment::NameOfProduct() const {
  const auto product = ProductLookups::FindIAPSetting(_productId);
  if (!product) return _productId;
  // Where the goods wait goes on a second line. It is part of the text that PayClicked compares,
  // so a change there asks for another tap as well.
  const std::string waits = ProductGoods::WhereItWaits(*product);
  return ProductGoods::NameOf(*product) + (waits.empty() ? "" : "\n" + waits);
}

void PopupPayment::Report(Answer answer) {
  // Taken out first, so each purchase is reported once and the caller may start the next one from
  // within its answer.
  const std::function<void(Answer)> report = std::exchange(_answer, {});
  if (!report || mishap == Mishap::AnswersAfterRestart) return;
  // For the double answer, one comes now and the same one again after LateSeconds. The late one
  // skips the call below.
  if (mishap == Mishap::AnswersLate || mishap == Mishap::AnswersTwice)
    Engine::Routines::After(*this, LateSeconds, [report, answer] { report(answer); });
  if (mishap != Mishap::AnswersLate) report(answer);
}

void PopupPayment::Refresh() {
  const PlayMoney& purse = *PlayMoney::Instance();
  const bool isCovered = purse.Covers(_dollars);
  _before->SetText(DollarText(purse.Dollars()));
  // With 10 dollars and a price of 4.99 this reads $5.01. Without enough money it would be
  // negative, so the row is hidden then and the shortage text takes over.
  _after->SetText(DollarText(purse.Dollars() - _dollars));
  _afterRow->SetActive(isCovered);
  _shortage->Object().SetActive(!isCovered);
  if (!isCovered) {
    // Taken from the purse: 1 gives the text about tomorrow, 3 gives "in 3 days".
    const int days = purse.DaysUntilCovering(_dollars);
    _shortage->SetText(Strings::ReplaceAll(
        Language::LookupPlural("payment-short-day", "payment-short-days", days,
                               "You get a dollar every day: tomorrow you can buy this.",
                               "You get a dollar every day: in {0} days you can buy this."),
        "{0}", std::to_string(days)));
  }
  // Needs the money and no payment under way, while cancelling needs only the latter.
  _payButton->SetActive(isCovered && !_isPaying);
  _cancelButton->SetActive(!_isPaying);
  _waiting->SetActive(_isPaying);
}

}  // namespace Tovra
