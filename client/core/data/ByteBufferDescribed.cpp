// How scripts see a buffer. What may be missing is nil to them, and byte arrays are lists.
#include "client/core/data/ByteBuffer.h"
#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace {

using Bytes = ByteBuffer::Bytes;

// Only its type matters: it tells the description a method's result and parameters without the
// buffer. `AddMethod` puts its own `call` in place of this body.
template <class R, class... P>
R Signature(P...) {
    return R();
}

// Describes a function that takes the buffer first as a method of it.
template <auto function, class R, class... P>
void AddMethod(ClassBuilder<ByteBuffer>& self, std::string_view name, R (*)(ByteBuffer&, P...)) {
    // Signature is a free function, so the entry has to be marked as one that works on an object.
    MethodInfo& method = self.Method<&Signature<R, P...>>(name);
    method.isStatic = false;
    // Captures nothing, since `function` is a template argument. The buffer comes as a bare
    // pointer and is put in front of what SignatureInfo takes out of `arguments`.
    method.call = [](void* buffer, Arguments arguments) {
        return engine::detail::SignatureInfo<R(P...)>::Call(
            [buffer](P... given) -> R {
                return function(*static_cast<ByteBuffer*>(buffer), std::forward<P>(given)...);
            },
            arguments);
    };
}

// An empty text or list is still a value; only a missing result turns into nil.
template <class T>
Value OrNil(std::optional<T> result) {
    return result ? Value(std::move(*result)) : Value();
}

// The fields of a record that are plain values, one after the other as they stand in memory.
template <class Copy>
void ForPlainFields(const Value& record, Copy&& copy) {
    // A value that isn't boxed is refused, as is a boxed type without a description.
    const engine::Box* box = std::get_if<engine::Box>(&engine::ValueAccess::Data(record));
    if (!box || !box->type->described)
        throw engine::ValueError("only a record has an image in memory");
    for (const engine::FieldInfo& field : box->type->described->Fields()) {
        // A field whose type has a `copy` of its own is left out both ways and leaves no gap. The
        // others stand without padding: one of 1 byte and one of 4 give 5 bytes.
        if (field.stored && !field.type->copy)
            copy(static_cast<uint8_t*>(field.Place(box->data.get())), field.type->size);
    }
}

Bytes StructToBytes(const Value& record) {
    Bytes bytes;
    ForPlainFields(record, [&](const uint8_t* place, size_t size) { bytes.insert(bytes.end(), place, place + size); });
    return bytes;
}

Value BytesToStruct(const Bytes& bytes, const Value& record) {
    size_t next = 0;
    ForPlainFields(record, [&](uint8_t* place, size_t size) {
        // `next` never passes the size, so the subtraction can't wrap. With 6 bytes for two fields
        // of 4, the first is already written when the second throws. Bytes left over are ignored.
        if (size > bytes.size() - next)
            throw std::out_of_range("the bytes are too few for the record");
        std::copy_n(bytes.begin() + static_cast<ptrdiff_t>(next), size, place);
        next += size;
    });
    return record;
}

} // namespace

// The `+` turns a lambda without captures into a function pointer, which can be a template
// argument; passing it again as an argument lets R and P be deduced. The braces let `function` be
// declared anew at each use, and the variadic part takes the commas inside a lambda.
#define BUFFER_METHOD(name, ...)                                                                                       \
    {                                                                                                                  \
        constexpr auto function = +__VA_ARGS__;                                                                        \
        AddMethod<function>(self, #name, function);                                                                    \
    }
#define STATIC_METHOD(name, ...) self.Method<+__VA_ARGS__>(#name)

// A lambda steps in where a result may be missing, where a span has to come from a list, or where
// one of several overloads must be picked.
DESCRIBE(ByteBuffer) {
    self.Constructor<>();
    self.Constructor<int32_t>();
    self.Constructor<Bytes, int32_t, int32_t>();
    METHOD(allocate);
    // `release` empties this parameter; the buffer is pooled only if no other shared pointer holds
    // it.
    STATIC_METHOD(release, [](std::shared_ptr<ByteBuffer> buffer) { ByteBuffer::release(buffer); });

    self.Property<&ByteBuffer::Data>("Data");
    METHOD(length);
    METHOD(space);
    METHOD(eof);
    METHOD(seekRead);
    METHOD(seekWrite);
    METHOD(skipData);
    METHOD(done);
    METHOD(reset);
    METHOD(clear);
    METHOD(SkipReadData);
    METHOD(ensureMemory);

    METHOD(readByte);
    METHOD(readSbyte);
    METHOD(readBool);
    METHOD(readShort);
    METHOD(readUshort);
    METHOD(readInt);
    METHOD(readUint);
    METHOD(readFloat);
    METHOD(readInt64);
    METHOD(readUint64).amounts = true;
    METHOD(readDouble);
    METHOD(readLuaUint64);
    BUFFER_METHOD(readUTF, [](ByteBuffer& buffer) { return OrNil(buffer.readUTF()); });
    BUFFER_METHOD(readString, [](ByteBuffer& buffer) { return OrNil(buffer.readString()); });
    BUFFER_METHOD(readUTFBytes, [](ByteBuffer& buffer, uint16_t size) { return OrNil(buffer.readUTFBytes(size)); });
    BUFFER_METHOD(readBlob, [](ByteBuffer& buffer) { return OrNil(buffer.readBlob()); });
    BUFFER_METHOD(readBytes, [](ByteBuffer& buffer, int32_t size) { return OrNil(buffer.readBytes(size)); });
    BUFFER_METHOD(readChars, [](ByteBuffer& buffer, int32_t size) { return OrNil(buffer.readChars(size)); });
    BUFFER_METHOD(readCbpNodeName,
                  [](ByteBuffer& buffer, int32_t count) { return OrNil(buffer.readCbpNodeName(count)); });

    METHOD(writeByte);
    METHOD(writeSbyte);
    METHOD(writeBool);
    METHOD(writeShort);
    METHOD(writeUshort);
    METHOD(writeInt);
    METHOD(writeUint);
    METHOD(writeFloat);
    METHOD(writeInt64);
    METHOD(writeUint64).amounts = true;
    METHOD(writeDouble);
    METHOD(writeUTF);
    METHOD(writeString);
    METHOD(writeUTFBytes);
    BUFFER_METHOD(writeBlob, [](ByteBuffer& buffer, const Bytes& value) { buffer.writeBlob(value); });
    BUFFER_METHOD(writeBytes,
                  [](ByteBuffer& buffer, const Bytes& value, int32_t size) { buffer.writeBytes(value, size); });
    BUFFER_METHOD(append, [](ByteBuffer& buffer, const Bytes& data, uint32_t offset, uint32_t size) {
        buffer.append(data, offset, size);
    });
    // Without a target nothing is copied and the read position stays.
    BUFFER_METHOD(copyBytesTo, [](ByteBuffer& buffer, std::shared_ptr<ByteBuffer> target, int32_t nSize) {
        if (target)
            buffer.copyBytesTo(*target, nSize);
    });
    // The list comes by value, so the filled copy is handed back as the result. It must already be
    // long enough, for it doesn't grow.
    BUFFER_METHOD(copyBytesTo, [](ByteBuffer& buffer, Bytes target, int32_t nIndex, int32_t nSize) {
        buffer.copyBytesTo(target, nIndex, nSize);
        return target;
    });
    METHOD(duplicate);
    BUFFER_METHOD(toString, [](ByteBuffer& buffer) { return buffer.toString(); });

    METHOD(lowByte);
    METHOD(highByte);
    // Low byte first: 0x34 and 0x12 give 0x1234.
    STATIC_METHOD(toShort, [](uint8_t low, uint8_t high) { return ByteBuffer::toShort(low, high); });
    STATIC_METHOD(toShort, [](const Bytes& data, int32_t offset) { return ByteBuffer::toShort(data, offset); });
    STATIC_METHOD(toInt, [](const Bytes& data, int32_t offset) { return ByteBuffer::toInt(data, offset); });
    STATIC_METHOD(toLong, [](const Bytes& data, int32_t offset) { return ByteBuffer::toLong(data, offset); });
    STATIC_METHOD(toFloat, [](const Bytes& data, int32_t offset) { return ByteBuffer::toFloat(data, offset); });
    STATIC_METHOD(toDouble, [](const Bytes& data, int32_t offset) { return ByteBuffer::toDouble(data, offset); });
    METHOD(intToArray);
    METHOD(longToBytes);
    // Unlike the method of the same name, it takes each byte as a character code, not as UTF-8.
    STATIC_METHOD(toString, [](const Bytes& data) { return ByteBuffer::toString(data); });
    METHOD(stringToBytes);
    STATIC_METHOD(bytesToString, [](const Bytes& data, int32_t index, int32_t count) {
        return ByteBuffer::bytesToString(data, index, count);
    });
    // Both belong to this description, not to the class. `bytesToStruct` needs a record to fill,
    // as the bytes name no type.
    self.Method<&StructToBytes>("structToBytes");
    self.Method<&BytesToStruct>("bytesToStruct");
}

} // namespace client
