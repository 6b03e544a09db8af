// Records of which only the map itself tells the class, such as the actions of a battle:
//
//   class PhaseAction : public Engine::Object {
//    public:
//     static Ptr<PhaseAction> FromMap(const GameServerMap& map);   // none for a kind that isn't known
//   };
//
// A field may then hold a Ptr to one, or a list of them. What FromMap refuses is left out of the list.
// They are written by the fields that they describe, like all records.
#pragma once
#include <concepts>
#include <vector>

#include "net/protocol/game_server_map.h"
#include "net/protocol/self_travelling.h"

namespace OrvexNet {

template <class T>
concept RecordFamily = requires(const GameServerMap& map) {
  { T::FromMap(map) } -> std::same_as<Engine::Ptr<T>>;
};

SessionValue WriteMember(const Engine::Object* record);

// What isn't a map is none, too: one record must not make the whole message unreadable.
template <class T>
Engine::Ptr<T> MakeMember(const SessionValue& received) {
  const auto* const map = received.If<Engine::Ptr<GameServerMap>>();
  return map && *map ? T::FromMap(**map) : nullptr;
}

template <class T>
struct FamilyMemberType final : Engine::ValueTypeOf<Engine::Ptr<T>, SelfTravellingType> {
  void Read(void* field, const SessionValue& received) const override {
    this->Of(field) = MakeMember<T>(received);
  }
  SessionValue Write(const void* field) const override { return WriteMember(this->Of(field).Get()); }
};

template <class T>
struct FamilyListType final : Engine::ValueTypeOf<std::vector<Engine::Ptr<T>>, SelfTravellingType> {
  void Read(void* field, const SessionValue& received) const override {
    const Engine::Ptr<SessionList> list = received.ToList();
    if (!list) return;
    for (const SessionValue& element : *list) {
      if (Engine::Ptr<T> record = MakeMember<T>(element)) this->Of(field).push_back(record);
    }
  }
  SessionValue Write(const void* field) const override {
    auto list = Engine::New<SessionList>();
    for (const Engine::Ptr<T>& record : this->Of(field)) list->push_back(WriteMember(record.Get()));
    return list;
  }
};

}  // namespace OrvexNet

template <OrvexNet::RecordFamily T>
struct Engine::ValueTypeFor<Engine::Ptr<T>> {
  static constexpr OrvexNet::FamilyMemberType<T> TYPE{};
};
template <OrvexNet::RecordFamily T>
struct Engine::ValueTypeFor<std::vector<Engine::Ptr<T>>> {
  static constexpr OrvexNet::FamilyListType<T> TYPE{};
};
