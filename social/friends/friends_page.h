// Where players meet those whom they know, and find others. They answer here who has asked them, too. A search finds who is
// listed by any part of his name.
#pragma once
#include "creatures/figure/nothing_here.h"
#include "engine/interface/input_field.h"
#include "engine/interface/text.h"
#include "social/friends/friend_row.h"
#include "ui/shell/server_wait.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

class FriendsPage : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int32_t GetItemCount() override { return static_cast<int32_t>(_rows.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  Engine::Routine Fetch();
  void FetchAgain();
  bool ForgetAllies();
  Engine::Routine FollowTime();
  static Engine::Routine Look();
  void OnSearchTyped(const std::string& text);
  void ShowPeople();
  void ShowMessage(bool hasFriends, bool isAnybodyFound);
  void FollowSeason();
  void Fold(enum Person::Kind kind);

  Engine::Ref<Engine::InputField> _searchInput;
  Engine::Ref<Engine::Button> _clearButton, _sortButton, _addButton;
  Engine::Ref<Engine::Text> _message;
  Engine::Ref<RecyclingListNested> _list;
  Engine::Ref<NothingHere> _nothingHere;

  // Somebody, or the heading of a section.
  struct Row {
    enum Person::Kind Kind{};
    const Person* Shown = nullptr;
    std::string Heading;
  };
  People _people;
  PeopleOrder _order;
  std::vector<enum Person::Kind> _folded;
  std::vector<Row> _rows;
  std::vector<int64_t> _allies;  // as the list knows them
  bool _isComplete = false;
  const char* _searchError = nullptr;  // what was wrong with the text
  Engine::RoutineHandle _fetching;
  std::optional<ServerWait> _wait;  // for the first list
};

}  // namespace Zal
