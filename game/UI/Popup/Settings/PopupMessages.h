#pragma once

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

struct MessageState;

// How one of the messages begins, and how old it is.
class MessageRow final : public BaseComponent {
 public:
  void Show(const Engine::Ptr<MessageState>& message);
  // All of it.
  void OnClicked();

  void Fields(Engine::FieldList& f);

 private:
  std::string Title() const;

  Engine::Ptr<MessageState> _message;
  Engine::Ref<Engine::Label> _titleLabel, _textLabel, _ageLabel;
};

class MessageList final : public UIListController<MessageRow, Engine::Ptr<MessageState>> {
 private:
  std::vector<Engine::Ptr<MessageState>> GetDataItems() override;
  void RefreshDisplayItem(MessageRow& row, const Engine::Ptr<MessageState>& message) override {
    row.Show(message);
  }
};

// What those who run the server have written to the player, the latest first.
class PopupMessages final : public BasePopup<PopupMessages> {
 public:
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<MessageList> _messages;
  Engine::Ref<Engine::SceneObject> _noMessages;
};

}  // namespace Tovra
