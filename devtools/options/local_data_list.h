// The list by which a data set says itself which of its records belong to which table or configuration. Without one, the
// folders say it. Definitions name the records: those of a class in a folder, chosen ones, or one.
#pragma once
#include "devtools/options/online_option_definition.h"

namespace Zal {

// As it is in this data set, but for what the definitions say anew, each under its name, such as "DB_CREATURE". It belongs in
// the file DataFiles::LOCAL_DATA. Throws InvalidOperation for a name or a record that isn't there.
std::string MakeLocalDataList(const std::vector<Ptr<OnlineOptionDefinition>>& definitions,
                              const DataFiles& files);

}  // namespace Zal
