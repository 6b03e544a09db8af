/*
 * Teaches the converters of live events to read and write links. ReadLink splits the text at its
 * first colon into a GUID and a holder's name, which FindHeldClass turns into a record class.
 */
#include "data/framework/live_ops_links.h"

#include "base/liveops/converters.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/link.h"
#include "data/framework/type_tokens.h"

namespace Zal {
namespace {

// The record class whose holder has this name. A holder is named after its record, apart from "Wrapper" and
// sometimes "Data".
const AuthoredType* FindHeldClass(std::string_view holder) {
  // The shorter ending is tried first: "RecipeDataWrapper" is looked up as "RecipeData", and only
  // if no such class is listed as "Recipe".
  for (const std::string_view ending : {"Wrapper", "DataWrapper"}) {
    if (!holder.ends_with(ending)) continue;
    const std::string_view name = holder.substr(0, holder.size() - ending.size());
    if (const AuthoredType* const type = TypeTokens::Instance().FindClass(name)) return type;
  }
  return nullptr;
}

void ReadLink(const Orvex::JsonValue& json, void* field) {
  Link& link = *static_cast<Link*>(field);
  // Cleared first, so that a value that isn't a scalar, or an unknown holder, leaves an empty link
  // and not the former target.
  link.Guid.clear();
  if (!json.IsScalar()) return;
  const std::string text = json.ToText();
  const size_t colon = text.find(':');
  if (colon != text.npos) {
    const AuthoredType* const type = FindHeldClass(std::string_view(text).substr(colon + 1));
    if (!type) return LogWrapper::LogError(LogGroup::Data, "\"" + text + "\" names no known record class.");
    link.Type = type;
  }
  // Without a colon the position is npos, and substr takes the whole text; the link then keeps the
  // type it had.
  link.Guid = text.substr(0, colon);
}

}  // namespace

void RegisterLiveOpsLinks() {
  Orvex::ConverterFactoryDatabase::Register(typeid(Link),
                                            {ReadLink, [](const void* field) -> Orvex::JsonValue {
                                               // Only the GUID is written, without the holder's
                                               // name.
                                               return static_cast<const Link*>(field)->Guid;
                                             }});
}

}  // namespace Zal
