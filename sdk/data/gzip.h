// Compressed bytes and files in the gzip format, and copies of whole folders.
#pragma once
#include <string>
#include <string_view>

namespace Kestova {

std::string Compress(std::string_view bytes);
// Throws FormatError for what is damaged, or larger than anything that the kit keeps.
std::string Decompress(std::string_view compressed);

// Throw FileError when the disk refuses.
void CompressToFile(std::string_view bytes, const std::string& path);
std::string DecompressFromFile(const std::string& path);
// With all that is in it. A file that is there already is an error.
void CopyDirectory(const std::string& from, const std::string& to);

}  // namespace Kestova
