/*
 * Keeps one record for a GUID and checks it against the class in _type. A record comes in on first
 * use through AssetsManager, which shares it with links, or through Load and Deserialize, which
 * parse a text into a copy of the holder's own. Serialize writes whatever is held.
 */
#include "data/framework/authored_object.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/authored_json.h"

namespace Zal {

Ptr<Record> AuthoredObjectBase::GetContainedObject() {
  Initialize(false);
  return _containedObject;
}

void AuthoredObjectBase::SetContainedObject(Ptr<Record> record) {
  if (record && !AddressAs(*_type, record)) throw Engine::InvalidCast("The record is no " + _type->Name());
  _containedObject = std::move(record);
}

// False can mean that a record was held already or that none was found; in the second case the
// next call looks it up again.
bool AuthoredObjectBase::Initialize(bool empty) {
  if (_containedObject) return false;
  _containedObject = empty ? Ptr<Record>(_type->New()) : AssetsManager::Instance().GetData(GUID, *_type);
  return bool(_containedObject);
}

bool AuthoredObjectBase::Load() {
  if (GUID.empty()) return false;
  try {
    AuthoredDataSource* const source = AssetsManager::Instance().Source();
    if (!source) throw Engine::InvalidOperation("No data is loaded.");
    _containedObject = ReadRecord(source->ReadRecord(GUID), *_type, GUID);
    if (_containedObject) _containedObject->OnDataLoaded();
    return bool(_containedObject);
  } catch (...) {
    LogWrapper::LogException();
    return false;
  }
}

// Unlike Load, this lets FormatError through to the caller and doesn't call OnDataLoaded.
void AuthoredObjectBase::Deserialize(std::string_view json) {
  _containedObject = ReadRecord(json, *_type, GUID);
}

std::string AuthoredObjectBase::Serialize() const {
  return _containedObject ? WriteRecord(*_containedObject, JsonLayout::Indented) : "null";
}

void FailCreateDict(const Link& link) {
  const std::string reason = link.IsEmpty()
                                 ? "CreateDict error, there is a null data"
                                 : "CreateDict error, there is an error around guid = " + link.Guid;
  LogWrapper::LogError(reason);
  throw Engine::InvalidOperation(reason);
}

}  // namespace Zal
