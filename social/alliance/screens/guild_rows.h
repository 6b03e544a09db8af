// The rows of lists of alliances and of their members.
#pragma once
#include <functional>

#include "engine/interface/button.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"
#include "social/alliance/guild_icon.h"
#include "social/presence/presence_status.h"

namespace Zal {

// What both have in common: a picture with two lines beside it, and up to two buttons. A tap on the row itself may do
// something, too.
class PersonRow : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float HEIGHT = 150;
  using Action = std::function<void()>;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void OnPointerClick(const Engine::PointerEvent&) override { Do(_tapped); }

 protected:
  // Before the picture, so much room is left.
  explicit PersonRow(float head = 0) : _head(head) {}
  void OnEnabled() override;
  virtual Engine::RectTransform& Picture() = 0;
  // The time until the end counts down behind the line, where there is one: in milliseconds since 1970.
  void ShowLines(const std::string& name, const std::string& line, int64_t end = 0);
  // Without a label there is no such button.
  void ShowButtons(const std::string& agree, Action onAgree, const std::string& refuse, Action onRefuse);
  void SetTapped(Action action) { _tapped = std::move(action); }

  Engine::Ref<Engine::Text> _name, _line;

 private:
  // It may fill the row anew.
  static void Do(Action action) {
    if (action) action();
  }

  void OnFrame() override;
  float TextLeft() const;

  const float _head;
  std::string _asked;  // what counts until the end
  int64_t _end = 0;
  Engine::Ref<Engine::Button> _agreeButton, _refuseButton;
  Action _tapped, _agreed, _refused;
};

class GuildRow : public PersonRow {
 public:
  struct Entry {
    int64_t GuildId = 0, IconId = 0;
    std::string Name, Line;
    int64_t Until = 0;  // for what somebody has asked
    std::string Agree, Refuse;
    Action OnAgree, OnRefuse;
  };
  void Describe(Engine::Fields& fields) override;
  // A tap shows the alliance.
  void Show(const Entry& entry);

 private:
  Engine::RectTransform& Picture() override { return Engine::RectOf(*_icon); }
  Engine::Ref<GuildIcon> _icon;
};

class GuildMemberRow : public PersonRow {
 public:
  struct Entry {
    int64_t Account = 0;
    std::string Name;
    int64_t IconId = 0;
    int32_t Rank = 0;                      // from 1
    std::optional<int64_t> Trophies = {};  // once they are known
    std::string Role;
    bool IsAsking = false;  // he is no member yet
    int64_t AskingUntil = 0;
  };
  GuildMemberRow();
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Whoever asks to come in is answered yes or no.
  void Show(const Entry& entry, Action onTap, std::function<void(bool)> onAnswer);
  int64_t Account() const { return _entry.Account; }

 private:
  void OnEnabled() override;
  Engine::RectTransform& Picture() override { return Engine::RectOf(*_picture); }
  void ShowPresence(PresenceStatus presence);

  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _rank, _trophies;
  Entry _entry;
};

}  // namespace Zal
