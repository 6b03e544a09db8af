// The holder of one record under its GUID, for code that is handed a record as an asset of its own. A record
// class that is used so declares its holder's name beside itself:
//
//   using CreatureStaticDataWrapper = AuthoredObjectWrapper<CreatureStaticData>;
#pragma once
#include "base/values/dictionary.h"
#include "data/framework/record.h"

namespace Zal {

class AuthoredObjectBase : public Record {
 public:
  // Without one the holder has nothing to load.
  std::string GUID;

  Ptr<Record> GetContainedObject();
  // Throws InvalidCast for a record of another class.
  void SetContainedObject(Ptr<Record> record);

  // Gives a holder without a record a new one, or the one with its GUID. Tells whether it did.
  bool Initialize(bool empty);
  // Reads the record anew from the game's files; false, and messages, when that fails.
  bool Load();
  void Deserialize(std::string_view json);
  std::string Serialize() const;

 protected:
  explicit AuthoredObjectBase(const AuthoredType& type) : _type(&type) {}

 private:
  const AuthoredType* _type;
  Ptr<Record> _containedObject;
};

template <class T>
class AuthoredObjectWrapper : public AuthoredObjectBase {
 public:
  AuthoredObjectWrapper() : AuthoredObjectBase(AUTHORED_TYPE<T>) {}

  // The record with this GUID, which others share.
  Ptr<T> Get() const { return DataLink<T>(GUID).Get(); }
  // The record that is held here, looked up on first use.
  Ptr<T> ContainedObject() { return CastRecord<T>(GetContainedObject()); }
};

// The records behind links, by GUID. Throws InvalidOperation, after a message, for an empty link and for a
// GUID met twice.
void FailCreateDict(const Link& link);
template <class T>
Orvex::Dictionary<std::string, Ptr<T>> CreateDict(const std::vector<DataLink<T>>& links) {
  Orvex::Dictionary<std::string, Ptr<T>> records;
  for (const DataLink<T>& link : links) {
    if (link.IsEmpty() || !records.Add(link.Guid, link.Get())) FailCreateDict(link);
  }
  return records;
}

}  // namespace Zal
