#include "engine/fields/value_type.h"

#include "engine/fields/fields.h"

namespace Engine {

template struct PlainValueType<bool, ValueKind::Boolean>;
template struct PlainValueType<float, ValueKind::Float>;
template struct PlainValueType<double, ValueKind::Double>;
template struct PlainValueType<std::string, ValueKind::Text>;
template class NumberType<int32_t, int32_t, IntegerType>;
template class NumberType<int64_t, int64_t, IntegerType>;
template class VectorListType<int32_t>;
template class VectorListType<int64_t>;
template class VectorListType<float>;
template class VectorListType<std::string>;

namespace {

class CollectedValues : public Fields {
 public:
  CollectedValues(const RecordType& type, void* record) { type.Describe(record, *this); }
  std::vector<Value> Values;

 protected:
  void Visit(std::string_view, Value value, const FieldOptions&) override { Values.push_back(value); }
};

}  // namespace

FieldName::FieldName(std::string_view text) : Start(text.data()), Length(text.size()) {}

void Fields::List(const FieldName& name, void* field, const ValueType& type, const FieldOptions& options) {
  Visit({name.Start, name.Length}, {field, type}, options);
}

void ListType::CopyParts(const void* from, void* to) const {
  if (from == to) return;
  void* const source = const_cast<void*>(from);
  Clear(to);
  const size_t count = Count(from);
  Append(to, count);
  for (size_t i = 0; i < count; i++) Element().Copy(At(source, i).Address, At(to, i).Address);
}

void RecordType::CopyParts(const void* from, void* to) const {
  const CollectedValues source(*this, const_cast<void*>(from));
  const CollectedValues target(*this, to);
  for (size_t i = 0; i < source.Values.size(); i++) {
    target.Values.at(i).Type.Copy(source.Values[i].Address, target.Values[i].Address);
  }
}

}  // namespace Engine
