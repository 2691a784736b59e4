/*
 * Copies values between memory and a stream, with Put for writing and Take for reading. Nothing in
 * the stream tells the types, so a reader must ask for the same types in the same order as they
 * were written. A text carries its length in bytes, and its reader must know whether it is UTF-16.
 * LArchiveBinFile adds a file as the stream, once Open has found the mode to suit the file.
 */
#include "client/boot/helpers/LArchiveBin.h"

#include <bit>
#include <fstream>
#include <stdexcept>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/files/Files.h"

namespace client {

static_assert(std::endian::native == std::endian::little, "values are copied as they stand in memory");

int LArchiveBin::Put(const void* bytes, size_t size) {
    if (!IsValid())
        return 0;
    m_cStream->write(static_cast<const char*>(bytes), static_cast<std::streamsize>(size));
    return static_cast<int>(size);
}

void LArchiveBin::Take(void* bytes, size_t size) {
    if (!IsValid())
        throw std::logic_error("the archive is not open");
    m_cStream->read(static_cast<char*>(bytes), static_cast<std::streamsize>(size));
    // Reading past the end leaves the stream in a failed state, in which later calls would do
    // nothing. Read has set the value to 0 before, so the bytes that are missing stay 0: an
    // int32_t with only 01 02 left reads as 513.
    m_cStream->clear();
}

size_t LArchiveBin::Left() {
    // The size is found by going to the end, so the old place must be restored before the next
    // read.
    std::streampos now = m_cStream->tellg();
    std::streampos end = m_cStream->seekg(0, std::ios::end).tellg();
    m_cStream->seekg(now);
    return static_cast<size_t>(end - now);
}

int LArchiveBin::WriteString(std::string_view strValue, bool bUnicode) {
    if (!IsValid())
        return 0;
    if (bUnicode) {
        // The length counts bytes, not units: "AB" has length 4, and the method gives 8 with the
        // length itself.
        std::u16string units = ToUtf16(strValue);
        return WriteInt32(static_cast<int32_t>(units.size() * 2)) + Put(units.data(), units.size() * 2);
    }
    std::string ascii;
    // Goes by characters, not bytes, so an "é" of two UTF-8 bytes becomes one `?`.
    for (char32_t character : Characters(strValue))
        ascii += character < 0x80 ? static_cast<char>(character) : '?';
    return WriteInt32(static_cast<int32_t>(ascii.size())) + Put(ascii.data(), ascii.size());
}

int LArchiveBin::WriteBuffer(std::span<const uint8_t> aBuff) {
    return Put(aBuff.data(), aBuff.size());
}

int LArchiveBin::ReadBool(bool& value) {
    uint8_t byte;
    Read(byte);
    value = byte != 0;
    return 1;
}

int LArchiveBin::ReadString(std::string& strValue, bool bUnicode) {
    if (!IsValid())
        return 0;
    int32_t length;
    ReadInt32(length);
    // Must come before the string is made: a negative length would turn into a huge size, and a
    // damaged one could ask for up to 2 GB.
    if (length < 0 || static_cast<size_t>(length) > Left())
        throw std::length_error("a text of the archive is longer than the rest");
    std::string bytes(static_cast<size_t>(length), 0);
    Take(bytes.data(), bytes.size());
    if (bUnicode) {
        // With an odd length the last byte is read but dropped: 5 bytes give two units.
        std::u16string units(bytes.size() / 2, 0);
        bytes.copy(reinterpret_cast<char*>(units.data()), units.size() * 2);
        strValue = FromUtf16(units);
    } else {
        for (char& c : bytes)
            c = static_cast<unsigned char>(c) < 0x80 ? c : '?';
        strValue = std::move(bytes);
    }
    return length;
}

int LArchiveBin::ReadBuffer(std::span<uint8_t> aBuff, int nBuffSize) {
    if (nBuffSize < 0 || static_cast<size_t>(nBuffSize) > aBuff.size())
        throw std::length_error("the array has no room for what is to be read");
    Take(aBuff.data(), static_cast<size_t>(nBuffSize));
    return static_cast<int>(aBuff.size());
}

bool LArchiveBinFile::Open(const std::string& strFileName, FileMode eMode, FileAccess eAccess) {
    Close();
    bool exists = Files::Exists(strFileName);
    bool needsFile = eMode == OpenExisting || eMode == Truncate;
    // True where the file will be created, emptied or appended to, which ReadOnly can't do.
    // OpenOrCreate counts only when there is no file yet.
    bool needsWriting = eMode != OpenExisting && !(eMode == OpenOrCreate && exists);
    if (strFileName.empty() || (needsFile && !exists) || (eMode == CreateNew && exists) ||
        (needsWriting && eAccess == ReadOnly)) {
        LogError("\"{}\" can't be opened that way", strFileName);
        return false;
    }

    // For writing, the file is opened for reading too, even with WriteOnly, because `out` alone
    // would empty it. `in` with `out` keeps the content but fails without a file, so `trunc` is
    // added where one is to be made or emptied. `app` makes a missing file and puts each write at
    // the end.
    std::ios::openmode mode = std::ios::binary;
    if (eAccess == ReadOnly)
        mode |= std::ios::in;
    else if (eMode == Append)
        mode |= std::ios::in | std::ios::out | std::ios::app;
    else
        mode |= std::ios::in | std::ios::out | (needsWriting ? std::ios::trunc : std::ios::openmode());
    auto file = std::make_shared<std::fstream>(strFileName, mode);
    if (!file->is_open()) {
        LogError("{} can't be opened", strFileName);
        return false;
    }
    m_cStream = std::move(file);
    m_bOpen = true;
    return true;
}

bool LArchiveBinFile::Close() {
    m_bOpen = false;
    // Gives up only this archive's share; the file closes when the last one goes. A second call
    // gives false.
    return std::exchange(m_cStream, nullptr) != nullptr;
}

} // namespace client
