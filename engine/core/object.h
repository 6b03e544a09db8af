// The root of nearly everything that is held by reference: scene things, records, commands, payloads of events.
// Its fields can be listed (Describe), and a reference to a base class can be told from one to a derived
// class.
#pragma once

namespace Engine {

class Fields;

class Object {
 public:
  Object() = default;
  Object(const Object&) = default;
  Object& operator=(const Object&) = default;
  virtual ~Object();

  // Names each field once: readers, writers, templates and copies all follow this one list.
  virtual void Describe(Fields&) {}
};

}  // namespace Engine
