// Where players find friends: by their names, or among those who play. They answer here who has asked them, too.
#pragma once
#include "commands/social/gamer_info.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/recycling_list.h"
#include "engine/interface/text.h"
#include "social/presence/presence_status.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class FriendRow : public Engine::Component {
 public:
  enum class Kind { Asks, Friend, Asked, Near };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(Kind kind, int64_t account, const std::string& name);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowPresence(PresenceStatus presence);
  void Agree();
  void Part();

  Engine::Ref<Engine::Text> _name, _relation;
  Engine::Ref<Engine::Button> _agreeButton, _partButton;
  Kind _kind{};
  int64_t _account = 0;
  Engine::Listeners _listeners;
};

class FriendsPage : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int32_t GetItemCount() override { return static_cast<int32_t>(_shown.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowOwnName();
  Engine::Routine ShowFriends();
  Engine::Routine AskByName();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::Text> _title, _ownName;
  Engine::Ref<Engine::InputField> _nameInput;
  Engine::Ref<Engine::Button> _addButton;
  Engine::Ref<Engine::Text> _message;
  Engine::Ref<Engine::RecyclingList> _list;

  struct Person {
    FriendRow::Kind Kind;
    int64_t Account;
    std::string Name;
  };
  std::vector<Person> _shown;
  Engine::RoutineHandle _showing;
  Engine::Listeners _listeners;
};

}  // namespace Zal
