/*
 * Packs a whole text with zlib in one call, so the output must have room for everything
 * beforehand.
 */
#include "engine/net/Gzip.h"

#define ZLIB_CONST
#include <zlib.h>

#include <new>

namespace engine {

std::string Gzip(std::string_view bytes) {
  // Added to the window bits, 16 makes zlib write a gzip header and trailer instead of its own.
  constexpr int kGzipHeader = 16, kMemoryLevel = 8;
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, MAX_WBITS + kGzipHeader, kMemoryLevel,
                   Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::bad_alloc();
  std::string packed(deflateBound(&stream, bytes.size()), '\0');  // so one step does it all
  stream.next_in = reinterpret_cast<const Bytef*>(bytes.data());
  stream.avail_in = static_cast<uInt>(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = static_cast<uInt>(packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

}  // namespace engine
