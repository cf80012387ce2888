/*
 * Lists the messages of the player's inbox, latest first, and opens one in full when its row is
 * clicked. PopupMessages refreshes the list, MessageList supplies a cleaned and reversed copy of
 * the inbox, and each MessageRow shows a shortened title and text with an age. A row keeps its
 * message, so that a click can pass on the whole of it.
 */
#include "game/UI/Popup/Settings/PopupMessages.h"

#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<MessageRow, MessageList, PopupMessages> RegisteredMessages;

constexpr std::size_t MostLettersOfTitle = 40;
constexpr std::size_t MostLettersOfText = 64;

}  // namespace

void MessageRow::Show(const Engine::Ptr<MessageState>& message) {
  // Title() reads this, so it must be set before the labels are filled.
  _message = message;
  _titleLabel->SetText(Strings::Shorten(Title(), MostLettersOfTitle));
  _textLabel->SetText(Strings::Shorten(message->Text, MostLettersOfText));
  // A short while ago is now.
  const std::int64_t seconds =
      std::max<std::int64_t>(TimeManager::TimeSince(message->ReceivedTimestamp), 60) / 60 * 60;
  // The age is cut to whole minutes and is at least one: 20 seconds become 60, and 150 become 120.
  _ageLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(
      Quelmar::Duration(static_cast<double>(seconds)), 1));
}

void MessageRow::OnClicked() { Screens::Show("PopupMessage", {.Title = Title(), .Text = _message->Text}); }

void MessageRow::Fields(Engine::FieldList& f) {
  f("titleLabel", _titleLabel);
  f("textLabel", _textLabel);
  f("ageLabel", _ageLabel);
  f("OnClicked", &MessageRow::OnClicked);
}

std::string MessageRow::Title() const {
  return _message->Title.empty() ? Language::Lookup("default-alert-title", "Message For You")
                                 : _message->Title;
}

std::vector<Engine::Ptr<MessageState>> MessageList::GetDataItems() {
  // A copy, so that dropping the null entries and turning the order round leave the saved inbox as
  // it is.
  std::vector<Engine::Ptr<MessageState>> messages = gameState()->Account->Inbox->Messages;
  std::erase(messages, nullptr);
  std::ranges::reverse(messages);
  return messages;
}

void PopupMessages::OnBeforeShow() {
  KeepFresh(
      [this] {
        _messages->Refresh();
        // Judged by the list's items and not by the inbox, since null entries make no row.
        _noMessages->SetActive(_messages->DataItems().empty());
      },
      {[] { return gameState()->Account->Inbox->Messages.size(); }});
}

void PopupMessages::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("messages", _messages);
  f("noMessages", _noMessages);
}

}  // namespace Tovra
