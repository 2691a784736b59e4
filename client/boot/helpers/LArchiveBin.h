// Typed values on a stream of bytes, little-endian and without marks between them.
#pragma once

#include <cstdint>
#include <iostream>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace client {

// Writers give the number of bytes, and 0 while the archive isn't open. Readers read what is missing at the end as 0;
// without an open stream they throw std::logic_error.
class LArchiveBin {
public:
    LArchiveBin() = default;
    explicit LArchiveBin(std::shared_ptr<std::iostream> stream) : m_cStream(std::move(stream)), m_bOpen(true) {}
    virtual ~LArchiveBin() = default;

    std::iostream* GetStream() const { return m_cStream.get(); }
    bool IsValid() const { return m_cStream && m_bOpen; }

    int WriteBool(bool value) { return Write<uint8_t>(value ? 1 : 0); }
    int WriteInt8(int8_t value) { return Write(value); }
    int WriteInt16(int16_t value) { return Write(value); }
    int WriteUInt16(uint16_t value) { return Write(value); }
    int WriteInt32(int32_t value) { return Write(value); }
    int WriteUInt32(uint32_t value) { return Write(value); }
    int WriteInt64(int64_t value) { return Write(value); }
    int WriteUInt64(uint64_t value) { return Write(value); }
    int WriteFloat(float value) { return Write(value); }
    int WriteDouble(double value) { return Write(value); }
    // ASCII, with `?` for all else, or UTF-16.
    int WriteString(std::string_view strValue, bool bUnicode = false);
    int WriteBuffer(std::span<const uint8_t> aBuff);

    int ReadBool(bool& value);
    int ReadInt8(int8_t& value) { return Read(value); }
    int ReadInt16(int16_t& value) { return Read(value); }
    int ReadUInt16(uint16_t& value) { return Read(value); }
    int ReadInt32(int32_t& value) { return Read(value); }
    int ReadUInt32(uint32_t& value) { return Read(value); }
    int ReadInt64(int64_t& value) { return Read(value); }
    int ReadUInt64(uint64_t& value) { return Read(value); }
    int ReadFloat(float& value) { return Read(value); }
    int ReadDouble(double& value) { return Read(value); }
    // 0 while the archive isn't open. A length that is negative or longer than the rest throws std::length_error.
    int ReadString(std::string& strValue, bool bUnicode = false);
    // Fills the start of the array; gives its length.
    int ReadBuffer(std::span<uint8_t> aBuff, int nBuffSize);

protected:
    std::shared_ptr<std::iostream> m_cStream;
    bool m_bOpen = false;

private:
    template <class T>
    int Write(T value) {
        return Put(&value, sizeof(T));
    }
    template <class T>
    int Read(T& value) {
        value = T();
        Take(&value, sizeof(T));
        return sizeof(T);
    }
    int Put(const void* bytes, size_t size);
    void Take(void* bytes, size_t size);
    size_t Left();
};

class LArchiveBinFile : public LArchiveBin {
public:
    enum FileMode { CreateNew = 1, Create, OpenExisting, OpenOrCreate, Truncate, Append };
    enum FileAccess { ReadOnly = 1, WriteOnly, ReadWrite };

    // False, with a log line, when the file can't be opened so. An archive that was open before is closed.
    bool Open(const std::string& strFileName, FileMode eMode, FileAccess eAccess);
    bool Close();
};

} // namespace client
