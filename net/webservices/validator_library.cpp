#include "net/webservices/validator_library.h"

#include <unordered_map>

namespace OrvexNet {

namespace {

struct Declarations {
  struct Entry {
    int32_t Priority;
    ValidatorLibrary::Test Test;
  };
  std::unordered_map<std::type_index, Entry> ByType;
  // Nothing can be thrown while declarations run.
  std::string Failure;
};

Declarations& All() {
  static Declarations declarations;
  return declarations;
}

}  // namespace

void ValidatorLibrary::Declare(std::type_index type, int32_t priority, Test test) {
  const auto [place, isNew] = All().ByType.try_emplace(type, Declarations::Entry{priority, test});
  if (isNew) return;
  Declarations::Entry& declared = place->second;
  if (declared.Priority == priority) {
    All().Failure =
        Orvex::Format("Attempted to add two validators of the same priority {0} for type \"{1}\".", priority,
                      Engine::ReadableTypeName(type.name()));
  } else if (declared.Priority < priority) {
    declared = {priority, std::move(test)};
  }
}

void ValidatorLibrary::Validate(const Engine::Object& object) const {
  if (!All().Failure.empty()) throw Engine::InvalidOperation(All().Failure);
  const auto place = All().ByType.find(typeid(object));
  if (place != All().ByType.end()) place->second.Test(object, *_services);
}

}  // namespace OrvexNet
