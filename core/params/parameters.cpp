#include "core/params/parameters.h"

namespace Zal {

void Parameters::MergeParameter(const Engine::Ptr<Parameters>& newParameters) {
  if (!newParameters || newParameters.Get() == this) return;
  for (const Entry& entry : newParameters->_collection) {
    if (!hasParam(entry.Id)) _collection.push_back(entry);
  }
}

void Parameters::Set(const ParameterKey& key, std::shared_ptr<const ParameterBase> value) {
  for (Entry& entry : _collection) {
    if (entry.Id != key.Id) continue;
    entry.Value = std::move(value);
    return;
  }
  _collection.push_back({key.Id, std::move(value)});
}

}  // namespace Zal
