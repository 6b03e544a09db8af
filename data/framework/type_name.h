// The grammar of type names in authored data: a token, or the names of type arguments in brackets and then a
// token, as in "[%|[RaStDa]@]=".
#pragma once
#include <functional>
#include <string_view>

namespace Zal {

// Calls `visit` with each token of the name, from left to right. Throws InvalidOperation, which says what is
// wrong with a name that breaks the grammar or nests too deep.
void ForEachToken(std::string_view typeName, const std::function<void(std::string_view token)>& visit);

}  // namespace Zal
