// Those whom the friends' page lists, in sections, and in the order that the player wants.
#pragma once
#include <string>
#include <vector>

#include "commands/social/gamer_info.h"
#include "engine/tasks/task.h"
#include "social/friends/name_index.h"

namespace Zal {

struct Person {
  // The sections, from the first one on.
  enum class Kind { Asks, Friend, Asked, Near };
  Kind Kind{};
  int64_t Account = 0;
  GamerInfo Gamer;
  std::string Alliance;  // none for who is in none
  int64_t Trophies = 0;

  // The player stands among his friends.
  bool IsOwn() const;
};

enum class UserSortingType : uint8_t { Name = 1, AllianceName = 2, Trophies = 4 };
enum class SortingDirection : int32_t { Forwards = 1, Backwards = -1 };

struct PeopleOrder {
  UserSortingType Type = UserSortingType::Name;
  SortingDirection Direction = SortingDirection::Forwards;
};

class People {
 public:
  struct Section {
    enum Person::Kind Kind{};
    std::vector<const Person*> Shown;  // who is there comes first
    // Of others than the player, also of those whom the search leaves out.
    size_t Count = 0, Online = 0;
  };

  // All of them, with their names; the rest comes with FetchDetails.
  static Engine::Task<People> Fetch();
  static Engine::Task<People> FetchDetails(People people);

  const std::vector<Person>& All() const { return _all; }
  // An empty text finds everybody. The sections are good as long as this isn't changed.
  std::vector<Section> Arrange(const PeopleOrder& order, const std::string& search) const;

 private:
  std::vector<Person> _all;
  NameIndex<size_t> _names;
};

}  // namespace Zal
