/*
 * Starts from the list that the data set yields now, puts the records of each definition in place
 * of the entry of its name, and writes the whole as JSON under "ldata".
 */
#include "devtools/options/local_data_list.h"

#include <set>

#include "base/json/json_value.h"
#include "data/manager/authored_data.h"
#include "data/manager/data_files.h"
#include "data/manager/local_authored_data.h"

namespace Zal {

namespace {

using Orvex::JsonValue;

JsonValue LinkTo(const std::string& guid) { return JsonValue::Object{{"guid", guid}}; }

}  // namespace

std::string MakeLocalDataList(const std::vector<Ptr<OnlineOptionDefinition>>& definitions,
                              const DataFiles& files) {
  const AuthoredData members;
  std::set<std::string> names, singles;
  for (const AuthoredTable* const table : members.Tables()) names.insert(table->About.LocalKey);
  for (const AuthoredSingle* const single : members.Configurations()) singles.insert(single->About.LocalKey);

  auto listed = LocalAuthoredData::Of(files, members).Data;
  for (const auto& definition : definitions) {
    if (!names.contains(definition->Name) && !singles.contains(definition->Name))
      throw Engine::InvalidOperation("The game has no data under " + definition->Name + ".");
    // Replaces the entry as a whole. Of two definitions with one name, the later counts.
    listed[definition->Name] = definition->RecordsOf(files);
  }
  JsonValue::Object data;
  for (const auto& [name, guids] : listed) {
    // Entries without records are left out, so front() below has something to return.
    if (guids.empty()) continue;
    JsonValue::Array links;
    for (const std::string& guid : guids) links.push_back(LinkTo(guid));
    // A configuration is one link, {"guid":"rare"}, and a table is an array even for one record,
    // [{"guid":"rare"}].
    data[name] = singles.contains(name) ? LinkTo(guids.front()) : JsonValue(std::move(links));
  }
  return JsonValue(JsonValue::Object{{"ldata", JsonValue(std::move(data))}}).ToJson();
}

}  // namespace Zal
