#include "sdk/data/gzip.h"

#include <filesystem>
#include <libdeflate.h>
#include <memory>

#include "engine/files/file.h"

namespace Kestova {

namespace {

constexpr int LEVEL = 6;
constexpr size_t LARGEST = 256 << 20;

}  // namespace

std::string Compress(std::string_view bytes) {
  const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> compressor(
      libdeflate_alloc_compressor(LEVEL), libdeflate_free_compressor);
  if (!compressor) throw std::bad_alloc();
  std::string compressed(libdeflate_gzip_compress_bound(compressor.get(), bytes.size()), 0);
  compressed.resize(libdeflate_gzip_compress(compressor.get(), bytes.data(), bytes.size(), compressed.data(),
                                             compressed.size()));
  return compressed;
}

std::string Decompress(std::string_view compressed) {
  const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> decompressor(
      libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
  if (!decompressor) throw std::bad_alloc();
  for (size_t room = 4 * compressed.size() + 1024; room <= LARGEST; room *= 4) {
    std::string bytes(room, 0);
    size_t size = 0;
    const auto result = libdeflate_gzip_decompress(decompressor.get(), compressed.data(), compressed.size(),
                                                   bytes.data(), bytes.size(), &size);
    if (result == LIBDEFLATE_INSUFFICIENT_SPACE) continue;
    if (result != LIBDEFLATE_SUCCESS) break;
    bytes.resize(size);
    return bytes;
  }
  throw Engine::FormatError("The compressed data are damaged, or too large.");
}

void CompressToFile(std::string_view bytes, const std::string& path) {
  Engine::WriteFileAtomically(path, Compress(bytes));
}

std::string DecompressFromFile(const std::string& path) { return Decompress(Engine::ReadFile(path)); }

void CopyDirectory(const std::string& from, const std::string& to) {
  try {
    std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
  } catch (const std::filesystem::filesystem_error& error) {
    throw Engine::FileError(error.what());
  }
}

}  // namespace Kestova
