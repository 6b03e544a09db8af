// Small exact jobs: searches below scene objects, dates, flags, enumerations.
//
// Names and tags are compared exactly. Searches also find inactive objects, and answer none when there is no
// match.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/fields/value_type.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class Util {
  using Object = Engine::Ref<Engine::SceneObject>;
  using Roots = std::vector<Engine::SceneObject*>;

 public:
  // --- Direct children
  static Object GetChildFrom(const Engine::SceneObject& root, std::string_view childName);
  static Object FindChildWithTag(const Engine::SceneObject& root, std::string_view tag);
  // The first active T on the child of this name or below it.
  template <class T>
  static Engine::Ref<T> GetComponentInChildrens(const Engine::SceneObject& root, std::string_view childName) {
    const Object child = GetChildFrom(root, childName);
    return child ? child->GetBelow<T>() : nullptr;
  }

  // --- Everything below a root, depth first, without the root itself
  static Object FindChildByNameRecursively(const Engine::SceneObject& root, std::string_view name);
  static Object FindChildByNameRecursively(const Roots& roots, std::string_view name);
  // The T on the first object of this name, and on no other.
  template <class T>
  static Engine::Ref<T> GetFirstComponentInChildrenByName(const Engine::SceneObject& root,
                                                          std::string_view name) {
    const Object found = FindChildByNameRecursively(root, name);
    return found ? found->Get<T>() : nullptr;
  }
  // The first root that has such an object with a T counts.
  template <class T>
  static Engine::Ref<T> GetFirstComponentInChildrenByName(const Roots& roots, std::string_view name) {
    for (const Engine::SceneObject* root : roots) {
      if (const Engine::Ref<T> found = GetFirstComponentInChildrenByName<T>(*root, name)) return found;
    }
    return nullptr;
  }
  // A root of this name, or what lies at this slash-separated path below one.
  static Object GetFirstSceneObjectByName(const Roots& roots, std::string_view name);

  // Where an object stands, as in "Canvas/Menu/Title"; "Null" for none.
  static std::string GetFullPath(const Object& object);
  // The same with a slash before it; empty for none.
  static std::string GetPath(const Object& element);

  // Puts an object and all below it on a layer. A layer that doesn't exist is logged and changes nothing.
  static void ChangeLayerRecursively(Engine::SceneObject& object, std::string_view layerName);

  // --- Bits of a word; places beyond its 32 begin again at 0.
  static void writeUInt32FlagAt(uint32_t& container, bool flag, int32_t at);
  static bool readUInt32FlagAt(uint32_t container, int32_t at);

  // The value that an enumeration lists after this one in its names, and the first after the last.
  template <class T>
  static T Next(T value) {
    return static_cast<T>(NextOf(NamesOf(value), static_cast<int64_t>(value)));
  }

  // --- Texts of paths
  enum class Find { FromLeft, FromRight };
  enum class Keep { LeftInclusive, LeftExclusive, RightInclusive, RightExclusive };
  static std::string UnixSlashes(std::string_view path) { return Orvex::Replace(path, "\\", "/"); }
  // Cuts a text at a place counted from one side. A place before the text leaves it whole, one beyond it
  // throws RangeError.
  static std::string Chop(std::string_view text, int32_t index, Find searchDirection, Keep partToKeep);
  // Cuts at the first or last such character. A text without it stays whole.
  static std::string Chop(std::string_view text, char chop, Find searchDirection, Keep partToKeep);

  // --- Dates as analytics and the support desk take them
  static Orvex::DateTime EpochToDateTime(int64_t milliseconds) {
    return Orvex::DateTime::FromUnixMilliseconds(milliseconds);
  }
  // Whole seconds since 1970 began; the date's clock reading counts, whatever its zone.
  static int64_t FormatTimeEpoch(Orvex::DateTime date);
  static std::string FormatTimestamp(Orvex::DateTime date) { return date.ToText("yyyy-MM-dd HH:mm:ss"); }
  static std::string FormatDate(Orvex::DateTime date) { return date.ToText("yyyy-MM-dd"); }

 private:
  static int64_t NextOf(std::span<const Engine::EnumerationName> names, int64_t value);
};

}  // namespace Zal
