#include "engine/fields/value_type.h"

#include "engine/fields/fields.h"

namespace Engine {
namespace {

class CollectedValues : public Fields {
 public:
  CollectedValues(const RecordType& type, void* record) { type.Describe(record, *this); }
  std::vector<Value> Values;

 protected:
  void Visit(std::string_view, Value value, const FieldOptions&) override { Values.push_back(value); }
};

}  // namespace

void ListType::CopyParts(const void* from, void* to) const {
  if (from == to) return;
  void* const source = const_cast<void*>(from);
  Clear(to);
  for (size_t i = 0; i < Count(from); i++) Element().Copy(At(source, i).Address, Append(to).Address);
}

void RecordType::CopyParts(const void* from, void* to) const {
  const CollectedValues source(*this, const_cast<void*>(from));
  const CollectedValues target(*this, to);
  for (size_t i = 0; i < source.Values.size(); i++) {
    target.Values.at(i).Type.Copy(source.Values[i].Address, target.Values[i].Address);
  }
}

}  // namespace Engine
